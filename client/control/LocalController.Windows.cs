namespace Vorrelund;

/// The windows that the player opens and closes in a battle: chat, bag and settings.
public partial class LocalController
{
    public void ToggleInventory() => GUISystem.Instance.ToggleEntity<GUIEntityInventory>()?.SetLocal(this);
    public static void OpenSetting() => GUISystem.Instance.ToggleEntity<GUIEntityBattleSetting>();

    /// Closes the bag. False if it was not open.
    public static bool CloseInventory()
    {
        var bag = GUISystem.Instance.GetEntity<GUIEntityInventory>();
        bag?.Close();
        return bag != null;
    }

    /// False in a deathmatch: the key does nothing there, and no window shows it.
    public bool HasInventoryKey() => mBattle is not BattleDeathmatch;

    /// Escape closes what lies on top, and only then asks whether to leave.
    private void UpdateWindowKeys()
    {
        if (Input.WentDown(Key.Return) && !IsAsked()) GUISystem.Instance.GetEntity<GUIEntityBattleChat>()?.SetFocus(true);
        if (Input.WentDown(Key.Tab) || Input.WentDown(Key.B) || Input.WentDown(Key.I)) UseInventoryKey();
        if (Input.WentDown(Key.Escape) && !Button.CloseTopmost() && MayLeave) LeaveBattle();
    }

    /// Only the first tutorial has to be played to its end.
    private bool MayLeave => mBattle is not BattleTutorial || LocalPlayer.Instance.GetPlayerInfo().mTutored;

    private static bool IsAsked() => MessageboxManager.Instance.IsAsking() || GUISystem.Instance.GetEntity<GUIEntityBattleResult>() != null;

    /// Closes the bag, or opens it if the player is on foot.
    private void UseInventoryKey()
    {
        if (!CloseInventory() && HasInventoryKey() && IsOnFoot()) ToggleInventory();
    }
}
