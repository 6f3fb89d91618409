namespace Vorrelund;

/// Over every unit: its name, its health, and the numbers of what hurts or heals it. Numbers are seen only by those whom they concern.
public class GUIEntityNameBoard : GUIEntity
{
    private readonly Dictionary<uint, Item> mItems = [];

    public void Setup(Battle battle)
    {
        foreach (var unit in battle.GetUnits()) Add(unit);
    }

    public void HandleBotSpawn(Bot bot)
    {
        if (bot.GetUnit() is { } unit) Add(unit);
    }

    /// In place of one with the same id, which is gone.
    private void Add(Unit unit)
    {
        if (mItems.Remove(unit.GetID(), out var before)) before.Destroy();
        mItems[unit.GetID()] = new Item(unit);
    }

    public override void Update(float deltaTime)
    {
        foreach (var item in mItems.Values) item.Update(deltaTime);
    }

    public override void Destroy()
    {
        foreach (var item in mItems.Values) item.Destroy();
        mItems.Clear();
    }

    // ---------- what happens to units

    public void HandleUnitPoison(Unit unit, float damage) => PopWound(unit, damage);
    public void HandleUnitFall(Unit unit, float damage) => PopWound(unit, damage);
    public void HandleCreatureMeleeHitUnit(Unit victim, float damage) => PopWound(victim, damage);
    public void HandleUnitRecover(Unit unit, float health) => PopGain(unit, health, Defines.ColorHeal);
    public void HandleUnitHeal(Unit unit, float health) => PopGain(unit, health, Defines.ColorHeal);
    public void HandleUnitShieldRecover(Unit unit, float shield) => PopGain(unit, shield, Defines.ColorShield);

    /// Of a blow, an explosion, a fire or a car. Nobody may have done it.
    public void HandleHitUnit(Unit? attacker, Unit victim, float damage)
        => PopHit(attacker, victim, damage, Defines.ColorDamageNormal, CombatText.Style.Fall);

    public void HandleBulletHitUnit(Unit? attacker, uint gunKind, Unit victim, DamageFlags damageFlags, float damage)
    {
        var style = CombatText.Style.Fall | CombatText.Style.Pop;
        if (GunDataManager.Instance.GetData(gunKind)?.mShotSize >= 2) style |= CombatText.Style.Spread;
        var color = damageFlags.HasFlag(DamageFlags.DF_CRITICAL) ? Defines.ColorDamageCritical : Defines.ColorDamageNormal;
        PopHit(attacker, victim, damage, color, style);
    }

    private static bool IsLocal(Unit? unit) => unit != null && unit.GetBattle().GetLocalUnit() == unit;

    private void PopWound(Unit victim, float damage) => PopHit(null, victim, damage, default, CombatText.Style.Fall);

    private void PopGain(Unit unit, float amount, Color color)
    {
        if (IsLocal(unit)) mItems.GetValueOrDefault(unit.GetID())?.Pop("+" + amount.ToText("N0"), color, CombatText.Style.Raise);
    }

    private void PopHit(Unit? attacker, Unit victim, float damage, Color color, CombatText.Style style)
    {
        if (IsLocal(victim)) mItems.GetValueOrDefault(victim.GetID())?.Pop("-" + damage.ToText("N0"), Defines.ColorWound, style);
        else if (IsLocal(attacker)) mItems.GetValueOrDefault(victim.GetID())?.Pop(damage.ToText("N0"), color, style);
    }

    // ---------- one board

    private class Item
    {
        private const float HealthDeltaMoveSpeed = 0.3f;
        private static readonly Vector3 sOffset = new(0, 6, 0);

        private readonly Unit mUnit;
        private readonly Node mWindow, mGroup, mHealthBarGroup, mDownHealthBarGroup, mAuraBarGroup;
        private readonly Image mHealthDeltaBar, mHealthBar, mShieldBar, mDownHealthBar;
        private readonly Node mAuraBar;
        private readonly Text mHealthText, mName;
        private readonly float mHealthBarWidth, mAuraBarWidth;
        private readonly CombatTextManager mCombatText;
        private Unit.DeathState mDeathState;
        private float mHealthDelta = 1;

        public Item(Unit unit)
        {
            mUnit = unit;
            mWindow = Utility.GetTemplate(AssetBundleNames.GUI, "NameBoard", GUISystem.Instance.GetLayer(GUISystem.LayerDefault));
            mWindow.Index = Defines.BattleGUILayerBack;
            mGroup = mWindow.Get("Group");
            (mHealthBarGroup, mDownHealthBarGroup, mAuraBarGroup) = (mGroup.Get("HealthBar"), mGroup.Get("DownHealthBar"), mGroup.Get("AuraBar"));
            mHealthDeltaBar = mHealthBarGroup.Get<Image>("HealthDelta");
            (mHealthBar, mShieldBar) = (mHealthBarGroup.Get<Image>("Health/Health"), mHealthBarGroup.Get<Image>("Health/Shield"));
            mHealthText = mHealthBarGroup.Get<Text>("Health/HealthText");
            mDownHealthBar = mDownHealthBarGroup.Get<Image>("Health");
            mAuraBar = mAuraBarGroup.Get("BarGroup/Bar");
            mName = mGroup.Get<Text>("Name");
            (mHealthBarWidth, mAuraBarWidth) = (mHealthBarGroup.Get("Health").Width, mAuraBar.Width);
            mCombatText = new CombatTextManager(mWindow.Get("EffectGroup"));

            mHealthText.Enabled = Settings.Instance.Edition == Publisher.PUB_MB_DEBUG;
            mHealthBar.Color = mDownHealthBar.Color = mDownHealthBarGroup.Get<Image>("Medical").Color = Utility.GetFactionColor(unit);
            mName.Content = Utility.GetEscapedName(unit);
            ShowNameplate(unit.GetCombatant()?.GetNameplate() ?? Nameplate.NP_DEFAULT);
        }

        private void ShowNameplate(Nameplate nameplate)
        {
            var plate = mHealthBarGroup.Get<Image>("HealthPlate");
            plate.Enabled = nameplate != Nameplate.NP_DEFAULT;
            mHealthBarGroup.Get<Image>("HealthBackground").Enabled = !plate.Enabled;
            if (plate.Enabled) plate.Picture = Utility.GetAsset<Picture>(AssetBundleNames.GUI, $"VL_UI_Health_Bar_{(int)nameplate}");
        }

        public void Pop(string text, Color color, CombatText.Style style) => mCombatText.Pop(text, color, style);

        public void Destroy()
        {
            mCombatText.Destroy();
            mWindow.Destroy();
        }

        public void Update(float deltaTime)
        {
            UpdateHealthDelta(deltaTime);
            var point = Scene.Camera.ToScreen(mUnit.GetVisual().GetEntity().GetPosition() + sOffset);
            bool onScreen = point.X > 0 && point.Y > 0 && point.X < Scene.Canvas.Width && point.Y < Scene.Canvas.Height;
            mWindow.ScreenPosition = point;
            mGroup.Active = onScreen && !mUnit.IsDead() && mUnit.IsHierarchyVisible();
            if (mGroup.Active) UpdateBars();
            mCombatText.Update(deltaTime);
        }

        /// What was lost follows slowly, unless the unit has fallen or is back on its feet.
        private void UpdateHealthDelta(float deltaTime)
        {
            float health = Utility.SafeDivide(mUnit.GetHealth() + mUnit.GetShield(), mUnit.GetMaxHealth() + mUnit.GetMaxShield());
            bool sameState = mUnit.GetDeathState() == mDeathState;
            mHealthDelta = sameState ? MathHelper.MoveTowards(mHealthDelta, health, HealthDeltaMoveSpeed * deltaTime) : health;
            mDeathState = mUnit.GetDeathState();
        }

        private void UpdateBars()
        {
            var battle = mUnit.GetBattle();
            bool early = battle.GetState() <= Battle.State.PRELOADED, friendly = battle.GetLocalUnit() is { } local && mUnit.IsFriendly(local);
            mHealthBarGroup.Active = mUnit.IsAlive() && (!early || friendly);
            if (mHealthBarGroup.Active) UpdateHealth();

            mDownHealthBarGroup.Active = mUnit.IsDown() && !early;
            mDownHealthBar.Amount = Utility.SafeDivide(mUnit.GetHealth(), mUnit.GetMaxDownHealth());

            var slow = mUnit.IsAlive() ? mUnit.GetAura(AuraType.ART_4) : null;
            mAuraBarGroup.Active = slow != null;
            if (slow != null) mAuraBar.Width = (1 - Math.Clamp(Utility.SafeDivide(slow.GetDuration(), slow.GetMaxDuration()), 0, 1)) * mAuraBarWidth;

            mName.Enabled = early || battle.GetInfo().mMode == BattleMode.BM_DEATHMATCH || friendly && battle.GetTeamSize(mUnit.GetTeam()) > 1;
        }

        private void UpdateHealth()
        {
            float full = mUnit.GetMaxHealth() + mUnit.GetMaxShield();
            mHealthDeltaBar.Node.Width = mHealthDelta * mHealthBarWidth;
            mHealthBar.Node.Width = Utility.SafeDivide(mUnit.GetHealth(), full) * mHealthBarWidth;
            mShieldBar.Node.Width = Utility.SafeDivide(mUnit.GetShield(), full) * mHealthBarWidth;
            mShieldBar.Node.X = mHealthBar.Node.X + mHealthBar.Node.Width;
            if (mHealthText.Enabled) mHealthText.Content = $"{(mUnit.GetHealth() + mUnit.GetShield()).ToText("N0")}/{full.ToText("N0")}";
        }
    }
}
