namespace Vorrelund.Gallery;

/// <summary>A window of the lobby, for a player with an account, friends and a party.</summary>
public abstract class LobbyExhibit : Exhibit
{
    public sealed override bool InTheGame => true;

    public sealed override void Open()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityLogin>();
        Sample.FillAccount();
        Sample.FillParty();
        Sample.FillNotifications();
        OpenWindow();
    }

    protected abstract void OpenWindow();
}
