namespace Vorrelund;

/// <summary>A screen with tabs whose pages are windows of their own. They close with their tab, and with the screen.</summary>
public abstract class TabbedScreen<TTab> : GUIEntity, GUIEntitySystemBar.IScreen where TTab : notnull
{
    protected readonly Tabs<TTab> mTabs;

    protected TabbedScreen() => mTabs = new Tabs<TTab>(HandleTabClicked);

    public override void Destroy()
    {
        ClearEntitiesReferenced();
        base.Destroy();
    }

    public abstract void SetTab(TTab tab);

    /// <summary>Closes the windows of the current tab.</summary>
    protected abstract void ClearEntitiesReferenced();

    protected virtual void HandleTabClicked(TTab tab) => SetTab(tab);
}
