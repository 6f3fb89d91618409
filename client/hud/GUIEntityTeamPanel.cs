namespace Vorrelund;

/// <summary>The player's team beside the minimap: everybody's number, name and health, and who is down, dead or in a vehicle.</summary>
public class GUIEntityTeamPanel : GUIEntity
{
    private const float Left = 29, Top = -280, Gap = 7;

    private readonly List<Item> mItems = [];
    private Unit mLocal = null!;

    public void Setup(Battle battle)
    {
        mLocal = battle.GetLocalUnit()!;
        foreach (var member in battle.GetTeamMembers(mLocal.GetTeam())) mItems.Add(new Item(member));
    }

    public void HandleBotSpawn(Bot bot)
    {
        if (bot.GetUnit() is { } unit && unit.IsTeammate(mLocal)) mItems.Add(new Item(unit));
    }

    public override void Update(float deltaTime)
    {
        bool changed = false;
        foreach (var item in mItems) changed |= item.Update();
        if (!changed) return;

        float y = Top;
        foreach (var item in mItems)
        {
            item.SetLocation(new Vector2(Left, y));
            y -= item.GetHeight() + Gap;
        }
    }

    public override void Destroy()
    {
        foreach (var item in mItems) item.Destroy();
        mItems.Clear();
    }

    private class Item
    {
        private const float Height = 23, DeadHeight = 18, DeadOpacity = 0.5f;

        private static readonly Color sDownColor = new(255, 0, 0);

        private readonly Unit mUnit;
        private readonly Node mWindow;
        private readonly Image mHealthBar;
        private readonly float mHealthBarWidth;
        private readonly int mPosition;
        private Unit.DeathState mDeathState;
        private bool mMounted;

        public Item(Unit unit)
        {
            mUnit = unit;
            mPosition = unit.GetBattle().GetTeamPosition(unit);
            mWindow = Utility.OpenWindow("TeamPanelItem");
            mWindow.Index = Defines.BattleGUILayerBack;
            mHealthBar = mWindow.Get<Image>("HealthBar");
            mHealthBarWidth = mHealthBar.Node.Width;
            mWindow.Get<Text>("Name").Content = Utility.GetEscapedName(unit);
            mWindow.Get<Text>("PositionGroup/Position").Content = mPosition.ToText();
        }

        public float GetHeight() => mWindow.Height;
        public void SetLocation(Vector2 location) => mWindow.Offset = location;
        public void Destroy() => mWindow.Destroy();

        /// <summary>True if it shows another state now, and so may have another height.</summary>
        public bool Update()
        {
            bool changed = mUnit.GetDeathState() != mDeathState || mUnit.IsMounted() != mMounted;
            mDeathState = mUnit.GetDeathState();
            mMounted = mUnit.IsMounted();
            if (changed) ShowState();
            float share = Utility.SafeDivide(mUnit.GetHealth(), mUnit.IsDown() ? mUnit.GetMaxDownHealth() : mUnit.GetMaxHealth());
            mHealthBar.Node.Width = Math.Clamp(share, 0, 1) * mHealthBarWidth;
            return changed;
        }

        private void ShowState()
        {
            bool dead = mUnit.IsDead();
            (mWindow.Opacity, mWindow.Height) = dead ? (DeadOpacity, DeadHeight) : (1, Height);
            mWindow.Get<Image>("PositionGroup").Color = dead ? Color.White : Utility.GetTeamMemberColor(mPosition);
            mHealthBar.Node.Active = mWindow.Get("HealthBack").Active = !dead;
            mHealthBar.Color = mUnit.IsDown() ? sDownColor : Color.White;

            string? status = null;
            if (dead) status = "Dead";
            else if (mUnit.IsDown()) status = "Status_Down";
            else if (mMounted) status = "Status_Mount";
            mWindow.Get("StatusGroup").Active = status != null;
            if (status != null)
                mWindow.Get<Image>("StatusGroup/Status").Sprite = Utility.GetAsset<Texture>(AssetBundleNames.GUI, "VL_UI_TeamPanel_" + status);
        }
    }
}
