namespace Vorrelund;

/// <summary>
/// The boards over units: name, health, and the numbers of what hurts or heals them. Numbers are seen only by those whom they concern.
/// </summary>
public class GUIEntityNameBoard : GUIEntityBoards<GUIEntityNameBoard.Item>
{
    private readonly List<Item> mTeam = [];

    public void Setup(Battle battle)
    {
        foreach (var unit in battle.GetUnits()) Add(unit);
    }

    public void HandleBotSpawn(Bot bot)
    {
        if (bot.GetUnit() is { } unit) Add(unit);
    }

    private void Add(Unit unit) => Put(unit.GetID(), new Item(unit));

    /// <summary>
    /// Updates the boards. Where teammates stand together, the boards of those behind move up: a bar must not lie on another one's name.
    /// </summary>
    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        mTeam.Clear();
        foreach (var item in Items)
            if (item.ShowsTeammate) mTeam.Add(item);
        mTeam.Sort(static (one, other) => one.Rank.CompareTo(other.Rank));
        for (int place = 0; place < mTeam.Count; place++) mTeam[place].MakeRoom(mTeam, place, deltaTime);
    }

    // ---------- what happens to units

    public void HandleUnitPoison(Unit unit, float damage) => PopWound(unit, damage);
    public void HandleUnitFall(Unit unit, float damage) => PopWound(unit, damage);
    public void HandleCreatureMeleeHitUnit(Unit victim, float damage) => PopWound(victim, damage);
    public void HandleUnitRecover(Unit unit, float health) => PopGain(unit, health, Defines.ColorHeal);
    public void HandleUnitHeal(Unit unit, float health) => PopGain(unit, health, Defines.ColorHeal);
    public void HandleUnitShieldRecover(Unit unit, float shield) => PopGain(unit, shield, Defines.ColorShield);

    /// <summary>Shows the damage of a melee hit, an explosion, a fire or a vehicle. The attacker is null if nobody did it.</summary>
    public void HandleHitUnit(Unit? attacker, Unit victim, float damage)
        => PopHit(attacker, victim, damage, Defines.ColorDamageNormal, CombatText.Style.Fall);

    public void HandleBulletHitUnit(Unit? attacker, uint gunKind, Unit victim, DamageFlags damageFlags, float damage)
    {
        var (color, style) = CombatText.ForBullet(gunKind, damageFlags);
        PopHit(attacker, victim, damage, color, style);
    }

    private static bool IsLocal(Unit? unit) => unit != null && unit.GetBattle().GetLocalUnit() == unit;

    private void PopWound(Unit victim, float damage) => PopHit(null, victim, damage, default, CombatText.Style.Fall);

    private void PopGain(Unit unit, float amount, Color color)
    {
        if (IsLocal(unit)) GetItem(unit.GetID())?.Pop("+" + amount.ToText("N0"), color, CombatText.Style.Raise);
    }

    private void PopHit(Unit? attacker, Unit victim, float damage, Color color, CombatText.Style style)
    {
        if (IsLocal(victim)) GetItem(victim.GetID())?.Pop("-" + damage.ToText("N0"), Defines.ColorWound, style);
        else if (IsLocal(attacker)) GetItem(victim.GetID())?.Pop(damage.ToText("N0"), color, style);
    }

    // ---------- one board

    public class Item : Board
    {
        /// <summary>The height from the foot of the bar to the top of the name, and how fast a board makes room, in units a second.</summary>
        private const float Height = 46, LiftSpeed = 240;

        private static readonly Vector3 sOffset = new(0, 6, 0);

        private readonly Unit mUnit;
        private readonly Node mGroup, mHealthBarGroup, mDownHealthBarGroup, mAuraBarGroup;
        private readonly Image mShieldBar, mDownHealthBar;
        private readonly Node mAuraBar;
        private readonly Text mName;
        private readonly float mAuraBarWidth;
        private readonly CombatTextManager mCombatText;
        private Unit.DeathState mDeathState;

        /// <summary>Where the board would stand alone.</summary>
        private Vector2 mFoot;
        /// <summary>How much higher the board stands, and the height that its top reaches.</summary>
        private float mLift, mTop;
        private readonly float mHalfWidth;

        public bool ShowsTeammate { get; private set; }

        /// <summary>
        /// Boards make room in this order, the nearest to the camera first. The lift counts, so that two side by side do not swap all the time.
        /// </summary>
        public float Rank => mFoot.Y + mLift / 2;

        public Item(Unit unit) : base("NameBoard", inner: "Health")
        {
            mUnit = unit;
            mGroup = mWindow.Get("Group");
            mHealthBarGroup = mGroup.Get("HealthBar");
            mDownHealthBarGroup = mGroup.Get("DownHealthBar");
            mAuraBarGroup = mGroup.Get("AuraBar");
            mShieldBar = mHealthBarGroup.Get<Image>("Health/Shield");
            mDownHealthBar = mDownHealthBarGroup.Get<Image>("Health");
            mAuraBar = mAuraBarGroup.Get("BarGroup/Bar");
            mName = mGroup.Get<Text>("Name");
            mAuraBarWidth = mAuraBar.Width;
            mCombatText = new CombatTextManager(mWindow.Get("EffectGroup"));

            mHealthBar.Color = mDownHealthBar.Color = mDownHealthBarGroup.Get<Image>("Medical").Color = Utility.GetFactionColor(unit);
            mName.Content = Utility.GetEscapedName(unit);
            mHalfWidth = MathF.Max(mName.PreferredWidth, mHealthBarWidth) / 2;
            ShowNameplate(unit.GetCombatant()?.GetNameplate() ?? Nameplate.NP_DEFAULT);
        }

        private void ShowNameplate(Nameplate nameplate)
        {
            var plate = mHealthBarGroup.Get<Image>("HealthPlate");
            plate.Enabled = nameplate != Nameplate.NP_DEFAULT;
            mHealthBarGroup.Get<Image>("HealthBackground").Enabled = !plate.Enabled;
            if (plate.Enabled) plate.Sprite = Utility.GetAsset<Texture>(AssetBundleNames.GUI, $"VL_UI_Health_Bar_{(int)nameplate}");
        }

        public void Pop(string text, Color color, CombatText.Style style) => mCombatText.Pop(text, color, style);

        public override void Destroy()
        {
            mCombatText.Destroy();
            base.Destroy();
        }

        public override void Update(float deltaTime)
        {
            UpdateHealthDelta(deltaTime);
            bool onScreen = Place(mUnit.GetVisual().GetEntity().GetPosition() + sOffset, mLift);
            ShowsTeammate = false;
            mGroup.Active = onScreen && !mUnit.IsDead() && mUnit.IsHierarchyVisible();
            if (mGroup.Active) UpdateBars();
            if (ShowsTeammate) mFoot = mWindow.ScreenPosition - new Vector2(0, mLift);
            mCombatText.Update(deltaTime);
        }

        /// <summary>Moves the trailing bar: slowly, unless the unit has fallen or is back on its feet.</summary>
        private void UpdateHealthDelta(float deltaTime)
        {
            float passed = mUnit.GetDeathState() == mDeathState ? deltaTime : float.PositiveInfinity;
            Trail(mUnit.GetHealth() + mUnit.GetShield(), mUnit.GetMaxHealth() + mUnit.GetMaxShield(), passed);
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

            var slow = mUnit.IsAlive() ? mUnit.GetAura(AuraType.ART_SPEED_DOWN) : null;
            mAuraBarGroup.Active = slow != null;
            if (slow != null) mAuraBar.Width = (1 - Math.Clamp(Utility.SafeDivide(slow.GetDuration(), slow.GetMaxDuration()), 0, 1)) * mAuraBarWidth;

            mName.Enabled = early || battle.GetInfo().mMode == BattleMode.BM_DEATHMATCH || friendly && battle.GetTeamSize(mUnit.GetTeam()) > 1;
            ShowsTeammate = friendly && mName.Enabled;
        }

        /// <summary>Rises above those before it in the list, as far as it would cover them, and comes down again when they have gone.</summary>
        public void MakeRoom(List<Item> team, int place, float deltaTime)
        {
            float lift = 0;
            for (int i = 0; i < place; i++)
                if (MathF.Abs(mFoot.X - team[i].mFoot.X) < mHalfWidth + team[i].mHalfWidth) lift = MathF.Max(lift, team[i].mTop - mFoot.Y);
            mLift = MathHelper.MoveTowards(mLift, lift, LiftSpeed * deltaTime);
            mTop = mFoot.Y + lift + Height;
        }

        private void UpdateHealth()
        {
            float full = mUnit.GetMaxHealth() + mUnit.GetMaxShield();
            ShowHealth(mUnit.GetHealth(), full, mUnit.GetShield());
            mShieldBar.Node.Width = Utility.SafeDivide(mUnit.GetShield(), full) * mHealthBarWidth;
            mShieldBar.Node.X = mHealthBar.Node.X + mHealthBar.Node.Width;
        }
    }
}
