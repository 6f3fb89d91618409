namespace Vorrelund;

/// <summary>Opens when the player's unit has died: it shows who killed him, and lets him watch or leave.</summary>
public class GUIEntityPostmortem : GUIEntity
{
    private const uint TextSpectate = 10276, TextExit = 10026, TextKilledBy = 10278;
    private const float Delay = 3, FadeTime = 1.5f;

    private KillerBox? mKillerBox;
    private Player mPlayer = null!;

    public override void Initialise()
    {
        OwnWindows.CloseAll();
        Open("Postmortem");
        mWindow.Get("Killer").Active = false;
        AddButton("ButtonSpectate", HandleButtonSpectateClicked, TextSpectate);
        AddButton("ButtonExit", HandleButtonExitClicked, TextExit);
        FadeIn(Delay, FadeTime);
    }

    public void SetPlayer(Player player)
    {
        mPlayer = player;
        mWindow.SetText("Name", Text.Escape(player.GetBattleInfo().mName));
        if (player.GetUnit()?.GetKiller() is { } killer) mKillerBox = new KillerBox(mWindow.Get("Killer"), killer);
    }

    /// <summary>Hands the killer's picture over to the battle's result, which owns it from then on.</summary>
    public KillerBox? TransmitKiller()
    {
        var killer = mKillerBox;
        mKillerBox = null;
        return killer;
    }

    public override void Update(float deltaTime) => mKillerBox?.Update(deltaTime);

    public override void Destroy()
    {
        mKillerBox?.Destroy();
        base.Destroy();
    }

    private void HandleButtonSpectateClicked()
    {
        GUISystem.Instance.OpenEntity<GUIEntitySpectate>().SetPlayer(mPlayer);
        GUISystem.Instance.RemoveEntity<GUIEntityPostmortem>();
    }

    private static void HandleButtonExitClicked()
    {
        if (StageManager.Instance.GetCurrentStage() is StageBattle) LocalController.LeaveBattle();
    }

    /// <summary>The killer's picture, as he looks now, and his name.</summary>
    public class KillerBox
    {
        private const float Sharpness = 1;

        private readonly Node mGroup;
        private readonly UnitBox mUnitBox;

        public KillerBox(Node group, Unit killer)
        {
            mGroup = group;
            mGroup.Active = true;
            mGroup.Get<Text>("Title").Content = Utility.GetText(TextKilledBy);
            ShowName(killer.GetCombatant());

            var avatar = mGroup.Get<Image>("Avatar");
            mUnitBox = new UnitBox((int)avatar.Node.Width, (int)avatar.Node.Height, Sharpness);
            mUnitBox.Populate(killer);
            avatar.Sprite = mUnitBox.GetTexture();
        }

        private void ShowName(Combatant? killer)
        {
            var plate = mGroup.Get<Image>("Nameplate");
            var nameplate = killer?.GetNameplate() ?? default;
            plate.Enabled = nameplate != default;
            if (plate.Enabled) plate.Sprite = Utility.GetAsset<Texture>(AssetBundleNames.GUI, $"VL_UI_Nameplate_{(int)nameplate}");
            mGroup.Get<Text>("Nameplate/Name").Content = Text.Escape(killer?.GetName() ?? "");
        }

        public Node GetGroup() => mGroup;
        public void Update(float deltaTime) => mUnitBox.Update(deltaTime);
        public void Destroy() => mUnitBox.Destroy();
    }
}
