namespace Vorrelund.Server;

/// <summary>
/// All that a unit's ability, talents, badges, outfit and auras add to the plain rules. Their numbers stand in the sheets,
/// and their texts say what each is for.
/// </summary>
internal sealed class Perks(ServerUnit owner, IEnumerable<uint> talents, IReadOnlyList<BadgeRecord> badges)
{
    public enum BadgeSet { Hedgehog = 1, Otter, Swallow, Badger, Owl, Hare, Salamander, Fox, Stag }
    private enum OutfitEffect { Reviving = 1, BeingRevived, Healing }

    private readonly AbilityData? mAbility = AbilityDataManager.Instance.GetData(owner.Data.mAbility);
    private readonly Dictionary<TalentKind, TalentData> mTalents
        = talents.Distinct().Select(TalentDataManager.Instance.GetData).OfType<TalentData>().ToDictionary(talent => (TalentKind)talent.mKind);

    /// <summary>A set counts when all its badges are worn.</summary>
    private readonly BadgeSetData? mSet = badges.Select(badge => BadgeDataManager.Instance.GetData(badge.Kind)?.mSet).OfType<uint>()
        .CountBy(set => set).Where(set => set.Value >= Defines.BADGE_NUM_PER_SET).Select(set => BadgeSetDataManager.Instance.GetData(set.Key))
        .FirstOrDefault();

    private readonly Dictionary<AuraType, (float Until, float Strength)> mAuras = [];
    private readonly HashSet<ServerWalkingEntity> mShotAt = [];
    private float mLastKill = float.MinValue, mLastRevival = float.MinValue;

    private float Now => owner.Battle.Time;

    // ---------- what he has; 0 for what he has not

    public float GetAbility(AbilityKind kind, int field = 0) => mAbility?.mKind == (uint)kind ? mAbility.mData[field] : 0;
    public float GetTalent(TalentKind kind, int field = 0) => mTalents.GetValueOrDefault(kind)?.mData[field] ?? 0;
    public float GetSet(BadgeSet kind, int field = 0) => mSet?.mKind == (uint)kind ? mSet.mData[field] : 0;

    public float GetBadgeStat(BadgeStat stat)
        => badges.Sum(badge => badge.Stats.Count(type => type == (int)stat) * BadgeStatDataManager.Instance.CalcStat(stat, badge.Level));

    public float GetBadgeAbility(BadgeAbilityKind kind) => badges.Where(badge => badge.Ability == (uint)kind)
        .Sum(badge => BadgeAbilityDataManager.Instance.GetData(badge.Ability)?.GetValue(badge.Rank) ?? 0);

    /// <summary>What ability or outfit add to medical help: only the first of the two counts.</summary>
    private float GetMedic(float ability, OutfitEffect type) => ability > 0 ? ability
        : owner.Inventory.Worn.Select(item => SkinSetDataManager.Instance.GetData(item.GetSkinData()?.mSet ?? 0)).OfType<SkinSetData>()
            .CountBy(set => set)
            .SelectMany(set => set.Key.mEffects.Where(effect => effect.mCount <= set.Value && effect.mType == (int)type))
            .FirstOrDefault()?.mData[0] ?? 0;

    // ---------- auras

    private float GetAura(AuraType type) => mAuras.TryGetValue(type, out var aura) && aura.Until > Now ? aura.Strength : 0;

    /// <summary>Slows him down for a while. The clients let that end by themselves.</summary>
    public void Slow(float share, float seconds)
    {
        if (!owner.IsAlive) return;
        mAuras[AuraType.ART_SPEED_DOWN] = (Now + seconds, share);
        owner.Battle.Broadcast(
            new ServerPacket(NetMessage.MSG_AURA_ADD).U32(owner.UnitId).U32((uint)AuraType.ART_SPEED_DOWN).F32(seconds).F32(seconds).F32(share));
    }

    public void LoseAuras() => mAuras.Clear();

    // ---------- his body

    public float MaxHealth => (1 + GetTalent(TalentKind.TK_HEALTH)) * owner.Data.mMaxHealth + GetBadgeStat(BadgeStat.BS_HEALTH)
        + owner.Inventory.Worn.Sum(item => item.GetSkinAttribute(SkinAttribute.SA_HEALTH));

    public float MaxShield => GetAbility(AbilityKind.ABK_SHIELD);

    /// <summary>His speed on foot, in units a second.</summary>
    public float Speed => Defines.UNIT_SPEED_FACTOR * (GetBadgeStat(BadgeStat.BS_SPEED) + owner.Data.mSpeed
        * (1 + GetTalent(TalentKind.TK_SPEED) + GetAura(AuraType.ART_SPEED_AFTER_KILL) - GetAura(AuraType.ART_SPEED_DOWN)
            + (owner.Health < owner.MaxHealth * GetSet(BadgeSet.Hare) ? GetSet(BadgeSet.Hare, 1) : 0)));

    /// <summary>The share of some damage that gets to him, before his armour.</summary>
    public float GetVulnerability(DamageCause cause)
    {
        if (cause == DamageCause.Poison)
            return VulnerabilityInVehicle * Less(
                GetAbility(AbilityKind.ABK_POISON_RESISTANCE), GetSet(BadgeSet.Otter), GetBadgeAbility(BadgeAbilityKind.BAK_POISON_RESISTANCE));

        bool isDown = owner.Condition == UnitCondition.Down;
        bool isJustRevived = Now - mLastRevival < GetTalent(TalentKind.TK_REVIVED_DAMAGE_REDUCTION, 1);
        bool isWeak = !isDown && owner.Health <= owner.MaxHealth * GetSet(BadgeSet.Hedgehog);
        var abilityAgainstCause = cause switch
        {
            DamageCause.Fire => BadgeAbilityKind.BAK_FIRE_RESISTANCE,
            DamageCause.Rocket or DamageCause.Grenade or DamageCause.Wreck => BadgeAbilityKind.BAK_EXPLOSION_RESISTANCE,
            DamageCause.Melee or DamageCause.Claw => BadgeAbilityKind.BAK_MELEE_RESISTANCE,
            DamageCause.Ram or DamageCause.Jump => BadgeAbilityKind.BAK_VEHICLE_RESISTANCE,
            _ => BadgeAbilityKind.BAK_NONE,
        };

        float always = GetTalent(TalentKind.TK_DAMAGE_REDUCTION);
        float talentWhileDown = isDown ? GetTalent(TalentKind.TK_DOWNED_DAMAGE_REDUCTION) : 0;
        float badgeWhileDown = isDown ? GetBadgeAbility(BadgeAbilityKind.BAK_DOWNED_DAMAGE_REDUCTION) : 0;
        float afterRevival = isJustRevived ? GetTalent(TalentKind.TK_REVIVED_DAMAGE_REDUCTION) : 0;
        float whileWeak = isWeak ? GetSet(BadgeSet.Hedgehog, 1) : 0;
        float indoors = owner.Room != null ? GetSet(BadgeSet.Badger) : 0;
        float againstCause = GetBadgeAbility(abilityAgainstCause);
        return Less(always, talentWhileDown, badgeWhileDown, afterRevival, whileWeak, indoors, againstCause);
    }

    private static float Less(params float[] shares) => shares.Aggregate(1f, (left, share) => left * Math.Max(0, 1 - share));

    // ---------- his weapons

    /// <summary>The perks that help with guns of one type.</summary>
    private sealed record GunPerks(TalentKind Talent, BadgeAbilityKind Reload, BadgeStat Range, BadgeStat Critical, bool TalentReloads);

    private static GunPerks For(ItemGun gun) => sGuns[(GunType)gun.GetSubType()];

    private static readonly Dictionary<GunType, GunPerks> sGuns = new()
    {
        [GunType.GT_PISTOL]
            = new(TalentKind.TK_PISTOLS, BadgeAbilityKind.BAK_RELOAD_PISTOL, BadgeStat.BS_RANGE_PISTOL, BadgeStat.BS_CRITICAL_CHANCE_PISTOL, false),
        [GunType.GT_SUBMACHINE_GUN]
            = new(TalentKind.TK_SUBMACHINE_GUNS, BadgeAbilityKind.BAK_RELOAD_SUBMACHINE_GUN, BadgeStat.BS_RANGE_SUBMACHINE_GUN,
                BadgeStat.BS_CRITICAL_CHANCE_SUBMACHINE_GUN, true),
        [GunType.GT_SHOTGUN] = new(
            TalentKind.TK_SHOTGUNS, BadgeAbilityKind.BAK_RELOAD_SHOTGUN, BadgeStat.BS_RANGE_SHOTGUN, BadgeStat.BS_CRITICAL_CHANCE_SHOTGUN, true),
        [GunType.GT_RIFLE]
            = new(TalentKind.TK_RIFLES, BadgeAbilityKind.BAK_RELOAD_RIFLE, BadgeStat.BS_RANGE_RIFLE, BadgeStat.BS_CRITICAL_CHANCE_RIFLE, false),
        [GunType.GT_SNIPER_RIFLE]
            = new(TalentKind.TK_SNIPER_RIFLES, BadgeAbilityKind.BAK_RELOAD_SNIPER_RIFLE, BadgeStat.BS_RANGE_SNIPER_RIFLE,
                BadgeStat.BS_CRITICAL_CHANCE_SNIPER_RIFLE, true),
        [GunType.GT_LIGHT_MACHINE_GUN] = new(
            TalentKind.TK_LIGHT_MACHINE_GUNS, BadgeAbilityKind.BAK_RELOAD_LIGHT_MACHINE_GUN, BadgeStat.BS_RANGE_LIGHT_MACHINE_GUN,
            BadgeStat.BS_CRITICAL_CHANCE_LIGHT_MACHINE_GUN, false),
        [GunType.GT_RPG] = new(TalentKind.TK_NONE, BadgeAbilityKind.BAK_RELOAD_RPG, BadgeStat.BS_NONE, BadgeStat.BS_NONE, false),
    };

    /// <summary>The factor for the damage of weapons that this talent is about.</summary>
    public float GetDamageFactor(TalentKind talent)
        => owner.Strength * (1 + GetTalent(talent) + (Now - mLastKill < GetSet(BadgeSet.Stag, 1) ? GetSet(BadgeSet.Stag) : 0));

    public float GetDamageFactor(ItemGun gun, bool isFirstShot) => GetDamageFactor(For(gun).Talent)
        * (1 + (Is(gun, GunType.GT_RIFLE) ? GetAura(AuraType.ART_RIFLE_DAMAGE) : 0)
            + (isFirstShot ? GetBadgeAbility(BadgeAbilityKind.BAK_FIRST_SHOT_DAMAGE) : 0));

    public float GetRange(ItemGun gun) => gun.GetStats().mRange + GetBadgeStat(For(gun).Range)
        + (Is(gun, GunType.GT_RIFLE) ? GetBare(gun).mRange * GetTalent(TalentKind.TK_RIFLES, 1) : 0);

    public float GetReloadTime(ItemGun gun) => Hasten(gun.GetStats().mReloadTime, GetBare(gun).mReloadTime,
        GetBadgeAbility(For(gun).Reload) + (For(gun).TalentReloads ? GetTalent(For(gun).Talent, 1) : 0));

    public float GetRecoveryTime(ItemGun gun) => Hasten(gun.GetStats().mFireRecoveryTime, GetBare(gun).mFireRecoveryTime,
        Is(gun, GunType.GT_LIGHT_MACHINE_GUN) ? GetTalent(TalentKind.TK_LIGHT_MACHINE_GUNS, 1) : 0);

    public uint GetExtraRounds(ItemGun gun) => Is(gun, GunType.GT_PISTOL) ? (uint)GetTalent(TalentKind.TK_PISTOLS, 1) : 0;

    public float ThrowFactor => 1 + GetAbility(AbilityKind.ABK_THROW_DISTANCE) + GetBadgeAbility(BadgeAbilityKind.BAK_THROW_DISTANCE);

    private static bool Is(ItemGun gun, GunType type) => gun.GetSubType() == (int)type;

    /// <summary>The gun's stats without its attachments.</summary>
    private static GunStats GetBare(ItemGun gun) => new(gun.GetData(), gun.GetModifyData());

    private static float Hasten(float time, float bare, float bonus) => Math.Max(0, time - bare * bonus / (bonus + 1));

    /// <summary>The damage when a bullet of his has found somebody: more if it is his first at him, and more if it is critical.</summary>
    public Damage ApplyCriticalHit(Damage damage, ServerWalkingEntity victim)
    {
        var gun = (ItemGun)damage.Weapon!;
        float resilience = victim is ServerUnit unit ? unit.Data.mResilience + unit.Perks.GetBadgeStat(BadgeStat.BS_RESILIENCE) : 0;
        bool isCritical = owner.Battle.Random.NextSingle() < gun.GetStats().mCriticalChance + GetBadgeStat(For(gun).Critical) - resilience;
        float factor = (isCritical ? FightData.Rules.mCritical : 1) * (mShotAt.Add(victim) ? 1 + GetSet(BadgeSet.Owl) : 1);
        return damage with { Amount = damage.Amount * factor, IsCritical = isCritical };
    }

    // ---------- his vehicle: each is a factor. What its skin adds also counts without a driver.

    /// <summary>A factor for the poison, and for what his vehicle takes in his place.</summary>
    public float VulnerabilityInVehicle => owner.Vehicle == null ? 1 : Less(GetTalent(TalentKind.TK_VEHICLES));

    public float Agility => 1 + GetBadgeAbility(BadgeAbilityKind.BAK_VEHICLE_HANDLING);
    public float TopSpeed => 1 + GetTalent(TalentKind.TK_VEHICLES, 1);

    public static float GetSturdiness(ServerUnit? driver, SkinRecord? skin)
        => GetAttribute(skin, SkinAttribute.SA_VEHICLE_DURABILITY) + (driver?.Perks.GetAbility(AbilityKind.ABK_VEHICLE_DURABILITY) ?? 0) + 1;

    public static float GetRamming(ServerUnit? driver, SkinRecord? skin)
        => GetAttribute(skin, SkinAttribute.SA_VEHICLE_DAMAGE) + (driver?.Perks.GetBadgeAbility(BadgeAbilityKind.BAK_RAMMING_DAMAGE) ?? 0) + 1;

    private static float GetAttribute(SkinRecord? skin, SkinAttribute type)
        => skin == null ? 0 : Utility.GetSkinAttribute(ServerInventory.GetStats(skin), type);

    // ---------- his consumables

    public float GetCastTime(ConsumableData consumable)
        => consumable.mCastTime * (1 - GetMedic(GetAbility(AbilityKind.ABK_CONSUMABLES), OutfitEffect.Healing))
            / (1 + GetTalent(TalentKind.TK_CONSUMABLES) + GetBadgeAbility(BadgeAbilityKind.BAK_CONSUMABLES));

    public float GetReviveTime(Perks fallen) => Defines.REVIVE_TIME / (1 + GetBadgeAbility(BadgeAbilityKind.BAK_REVIVING)) * (1 - Math.Max(
        GetMedic(GetAbility(AbilityKind.ABK_REVIVING), OutfitEffect.Reviving),
        fallen.GetMedic(fallen.GetAbility(AbilityKind.ABK_REVIVING, 1), OutfitEffect.BeingRevived)));

    // ---------- what he gains. The clients give him these rounds and auras by themselves.

    /// <summary>Called when he has hurt an enemy, who may have fallen of it.</summary>
    public void HandleHit(ServerWalkingEntity victim, Damage damage, bool fell)
    {
        if (damage.Weapon is not ItemGun gun) return;
        if (victim is ServerUnit unit && owner.Battle.Random.NextSingle() < GetAbility(AbilityKind.ABK_SLOWING_HITS))
            unit.Perks.Slow(GetAbility(AbilityKind.ABK_SLOWING_HITS, 1), GetAbility(AbilityKind.ABK_SLOWING_HITS, 2));
        if (!owner.Inventory.Weapons.Contains(gun)) return;

        if (fell && Is(gun, GunType.GT_SNIPER_RIFLE)) gun.SetAmmo(gun.GetAmmo() + (uint)GetAbility(AbilityKind.ABK_AMMO_FOR_SNIPER_KILL));
        if (!Is(gun, GunType.GT_RIFLE)) return;
        if (damage.IsCritical) gun.SetAmmo(gun.GetAmmo() + (uint)GetAbility(AbilityKind.ABK_AMMO_FOR_RIFLE_CRITICAL));

        float step = GetAbility(AbilityKind.ABK_RIFLE_DAMAGE_STACKS);
        float most = step * GetAbility(AbilityKind.ABK_RIFLE_DAMAGE_STACKS, 1);
        float until = Now + GetAbility(AbilityKind.ABK_RIFLE_DAMAGE_STACKS, 2);
        float strength = Math.Min(most, GetAura(AuraType.ART_RIFLE_DAMAGE) + step);
        mAuras[AuraType.ART_RIFLE_DAMAGE] = (until, strength);
    }

    public void HandleKill()
    {
        mLastKill = Now;
        float until = Now + GetTalent(TalentKind.TK_SPEED_AFTER_KILL, 1);
        float strength = GetTalent(TalentKind.TK_SPEED_AFTER_KILL);
        mAuras[AuraType.ART_SPEED_AFTER_KILL] = (until, strength);
    }

    public void HandleRevival() => mLastRevival = Now;
}
