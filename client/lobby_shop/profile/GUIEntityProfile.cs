namespace Vorrelund;

/// <summary>
/// The player's characters, what they wear and what they carry: a row of tabs, each with a page that is a window of its own, under the money bar.
/// </summary>
public class GUIEntityProfile : TabbedScreen<GUIEntityProfile.Tab>
{
    public enum Tab { None = -1, Character, Badge, Talent, Weapon, Melee, Vehicle, Count }

    /// <summary>A page, or a dialog of one: it closes when the player leaves its tab.</summary>
    public interface IPage;

    private const uint TextCharacter = 15401, TextBadges = 15202, TextTalents = 15203, TextWeapons = 15402, TextMelee = 17005, TextVehicles = 17001;

    private static readonly Dictionary<Tab, (uint Title, Action OpenPage)> sPages = new()
    {
        [Tab.Character] = (TextCharacter, () => GUISystem.Instance.AddEntity<GUIEntityCharacter>()),
        [Tab.Badge] = (TextBadges, () => GUISystem.Instance.AddEntity<GUIEntityBadge>()),
        [Tab.Talent] = (TextTalents, () => GUISystem.Instance.AddEntity<GUIEntityTalent>()),
        [Tab.Weapon] = (TextWeapons, () => GUISystem.Instance.AddEntity<GUIEntityCustomizableWeapon>()),
        [Tab.Melee] = (TextMelee, () => GUISystem.Instance.AddEntity<GUIEntityCustomizableMelee>()),
        [Tab.Vehicle] = (TextVehicles, () => GUISystem.Instance.AddEntity<GUIEntityCustomizableVehicle>()),
    };

    public override void Initialise()
    {
        Open("Profile");
        for (var tab = Tab.Character; tab < Tab.Count; tab++) mTabs.Add(tab, mWindow.Get($"Button_{tab}"));
        SetTab(Tab.Character);
    }

    public override void SetTab(Tab tab)
    {
        if (!sPages.TryGetValue(tab, out var page) || !mTabs.Choose(tab)) return;
        ClearEntitiesReferenced();
        page.OpenPage();
        GUISystem.Instance.OpenEntity<GUIEntityMoneyBar>().SetTitleName(Utility.GetText(page.Title));
        ShowMaterial(false);
    }

    /// <summary>While the player reforges a skin, the money bar stands above all other windows and shows the materials, too.</summary>
    public void ShowMaterial(bool visible)
    {
        if (GUISystem.Instance.GetEntity<GUIEntityMoneyBar>() is not { } bar) return;
        bar.ShowMaterial(visible);
        bar.ShowMoney(visible || !mTabs.IsCurrent(Tab.Weapon));
        if (visible) bar.ToFront();
        else ToFront();
    }

    /// <summary>Shows or hides the tabs only; the page and the money bar stay.</summary>
    public void SetVisible(bool visible) => mWindow.Active = visible;

    protected override void ClearEntitiesReferenced()
    {
        GUISystem.Instance.RemoveEntity<IPage>();
        GUISystem.Instance.RemoveEntity<GUIEntityMoneyBar>();
    }
}
