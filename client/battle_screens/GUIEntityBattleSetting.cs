/*
 * Builds one row with an On and an Off button for each entry of sSettings, and keeps the rows by
 * their key. A click only changes the setting in PlayerSettingManager; the row is redrawn when
 * OnConfigSet reports the change, so it also follows changes made elsewhere. The settings are
 * saved when the window is destroyed.
 */
namespace Vorrelund;

/// <summary>What the player can switch on and off in a battle, and the way out of it.</summary>
public class GUIEntityBattleSetting : GUIEntity
{
    private const float Top = -130, Step = 100, HeadAndFoot = 200;

    private static readonly (string Key, uint Title)[] sSettings =
    [
        (PlayerSettingManager.AutoAim, 18033), (PlayerSettingManager.AutoLoot, 18032), (PlayerSettingManager.AutoOpenDoor, 18029),
        (PlayerSettingManager.LimitFrameRate, 18030), (PlayerSettingManager.HighEffect, 18031),
    ];

    private readonly Dictionary<string, SettingWidget> mWidgets = [];

    public override void Initialise()
    {
        Open("BattleSetting");
        // Whether the player may leave is asked once, when the window opens.
        AddButton("BG/QuitGame", LocalController.LeaveBattle).Node.Active = LocalController.MayLeave;
        AddButton("BG/Close", GUISystem.Instance.RemoveEntity<GUIEntityBattleSetting>);
        var background = mWindow.Get("BG");
        // The count is read before the row is added, so the rows stand at -130, -230 and so on
        // down to -530.
        foreach (var (key, title) in sSettings) mWidgets.Add(key, new SettingWidget(key, title, background, Top - Step * mWidgets.Count));
        // Five rows give a height of 700.
        background.Height = Step * mWidgets.Count + HeadAndFoot;
        PlayerSettingManager.OnConfigSet += HandleConfigSet;
    }

    public override void Destroy()
    {
        // The event belongs to the class and outlives the window. Without this it would go on
        // calling the rows of a closed window.
        PlayerSettingManager.OnConfigSet -= HandleConfigSet;
        PlayerSettingManager.SavePrefers();
        base.Destroy();
    }

    /// <summary>
    /// A change to a setting that has no row here is ignored.
    /// </summary>
    private void HandleConfigSet(string key, bool enabled) => mWidgets.GetValueOrDefault(key)?.SetStatus(enabled);

    private class SettingWidget
    {
        private readonly Node mGroup;

        public SettingWidget(string key, uint title, Node parent, float y)
        {
            mGroup = Utility.GetTemplate(AssetBundleNames.GUI, "SettingWidget", parent);
            mGroup.Y = y;
            mGroup.Get<Text>("Title").Content = Utility.GetText(title);
            mGroup.Get<Button>("On").Clicked += () => PlayerSettingManager.SetConfig(key, true);
            mGroup.Get<Button>("Off").Clicked += () => PlayerSettingManager.SetConfig(key, false);
            SetStatus(PlayerSettingManager.IsSettingEnabled(key));
        }

        public void SetStatus(bool enabled)
        {
            mGroup.Get<Image>("On").Sprite = GetSprite(enabled);
            mGroup.Get<Image>("Off").Sprite = GetSprite(!enabled);

            static Texture GetSprite(bool chosen)
                => Utility.GetAsset<Texture>(AssetBundleNames.GUI, chosen ? "VL_UI_Setting_On" : "VL_UI_Setting_Off");
        }
    }
}
