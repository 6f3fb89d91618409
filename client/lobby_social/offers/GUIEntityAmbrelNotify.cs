namespace Vorrelund;

/// <summary>A line under all other windows that greets those who came through Ambrel and leads to the forum.</summary>
public class GUIEntityAmbrelNotify : GUIEntity
{
    private const uint TextGreeting = 15171;

    public override void Initialise()
    {
        Open("AmbrelNotify");
        mWindow.Index = 0;
        SetText("", Utility.GetText(TextGreeting, Text.Escape(LocalPlayer.Instance.GetCachedInfo().mLastLoginAccount)));
        mWindow.Clicked += _ => Environment.Instance.OpenWindow(Defines.FORUM_URL_AMBREL);
    }
}
