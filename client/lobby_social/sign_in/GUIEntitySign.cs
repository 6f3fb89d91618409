namespace Vorrelund;

/// <summary>The older sign-in window, whose days are fixed in its template. It shows the account as it was when it opened.</summary>
public class GUIEntitySign : SignWindow
{
    public override void Initialise()
    {
        Open("Sign");
        AddButtons("Panel/ButtonClose", "Panel/ButtonReceive");
        for (int day = 1; day < Defines.MAX_SIGN_DAYS; day++) AddEffect(GetHighlight(day), new Vector2(-6, 8), new Vector2(277, 300));
        AddEffect(GetHighlight(Defines.MAX_SIGN_DAYS), new Vector2(-10, -173), new Vector2(480, 190));
        Refresh();
    }

    protected override void MarkDay(int index, bool received, bool next)
    {
        mWindow.Get($"Panel/RewardGroup/Signed{index + 1}").Active = received;
        GetHighlight(index + 1).Active = next;
    }

    private Node GetHighlight(int day) => mWindow.Get($"Panel/RewardGroup/EffectRoot{day}");
}
