namespace Vorrelund;

/// <summary>The frame around the items that the player keeps: a head and three tabs, whose pages are windows of their own.</summary>
public abstract class DepotScreen(string template) : TabbedScreen<DepotScreen.Tab>, GUIEntity.IModal
{
    public enum Tab { None = -1, CharacterChip, BadgeChip, Material, Count }

    /// <summary>A page of one of the tabs, which closes with it.</summary>
    public interface IPage;

    public override void Initialise()
    {
        Open(template);
        PageHead.Add(mWindow.Get("Title"));
        for (var tab = Tab.CharacterChip; tab < Tab.Count; tab++) mTabs.Add(tab, mWindow.Get($"TabGroup/Tab_{tab}"));
        SetTab(Tab.CharacterChip);
    }

    public override void SetTab(Tab tab)
    {
        if (!mTabs.Choose(tab)) return;
        HandleTabChanged();
        ClearEntitiesReferenced();
        if (tab == Tab.CharacterChip) GUISystem.Instance.AddEntity<GUIEntityGunSkin>();
        if (tab == Tab.BadgeChip) GUISystem.Instance.AddEntity<GUIEntityBadgeChip>();
        if (tab == Tab.Material) GUISystem.Instance.AddEntity<GUIEntityProperty>();
    }

    protected virtual void HandleTabChanged() { }

    protected override void ClearEntitiesReferenced() => GUISystem.Instance.RemoveEntity<IPage>();
}
