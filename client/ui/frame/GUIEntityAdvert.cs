namespace Vorrelund;

/// <summary>Stands in for a video advert. Closing it early brings no reward.</summary>
public class GUIEntityAdvert : GUIEntity, GUIEntity.IModal
{
    private const uint TextTitle = 15414;
    private const float Duration = 5;

    private Action? mWatched;
    private float mLeft = Duration;

    public override void Initialise()
    {
        Open("Advert");
        mWindow.SetText("Panel/Title", Utility.GetText(TextTitle));
        AddButton("Panel/ButtonClose", () => GUISystem.Instance.RemoveEntity(this));
    }

    public void SetCallback(Action watched) => mWatched = watched;

    public override void Update(float deltaTime)
    {
        mLeft -= deltaTime;
        mWindow.SetText("Panel/Left", MathF.Ceiling(Math.Max(mLeft, 0)).ToText());
        mWindow.Get<Image>("Panel/Ring").Amount = Math.Max(mLeft, 0) / Duration;
        if (mLeft > 0) return;
        GUISystem.Instance.RemoveEntity(this);
        mWatched?.Invoke();
    }
}
