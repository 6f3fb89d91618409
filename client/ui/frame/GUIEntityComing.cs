namespace Vorrelund;

/// Says that a screen is still being built, and leads back.
public abstract class GUIEntityComing(uint title) : GUIEntity, GUIEntity.IModal
{
    public override void Initialise()
    {
        Open("Coming");
        SetTitle(title);
        mWindow.Get<Text>("Panel/Text").Content = Utility.GetText(TextDefines.TEXT_DEVELOPING);
        AddButton("Panel/ButtonClose", HandleButtonCloseClicked);
    }

    protected void SetTitle(uint text) => mWindow.Get<Text>("Panel/Title").Content = Utility.GetText(text);

    private void HandleButtonCloseClicked()
    {
        GUISystem.Instance.RemoveEntity(this);
        GUISystem.Instance.GetEntity<GUIEntitySystemBar>()?.SetTab(GUIEntitySystemBar.Tab.Home, false);
    }
}
