namespace Vorrelund;

/// What the player's characters wear and carry.
public class GUIEntityProfile() : GUIEntityComing(15401), GUIEntitySystemBar.IScreen
{
    public enum Tab { None = -1, Character, Badge, Talent, Weapon, Melee, Vehicle, Count }

    public void SetTab(Tab tab) => SetTitle(tab == Tab.Weapon ? 15402u : 15401u);
}
