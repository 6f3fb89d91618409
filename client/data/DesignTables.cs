/*
 * Lists the design tables in loading order. The order carries rules: ChestDataManager checks its
 * loots against the unit, chip, badge and skin tables while it parses, so those come first, or it
 * would warn of contents that do exist. Each table from GetScoreDataManager stands directly before
 * the table that supplies it. A new table belongs after all those that its Parse looks into.
 */
namespace Vorrelund;

/// <summary>
/// All builds a new array each time it is read, and Instance asks Game.Current again for each
/// table. Whether a table is loaded is kept in the table itself, so LoadFrom returns at once for
/// one that is already loaded.
/// </summary>
public static class DesignTables
{
    /// <summary>
    /// All tables that the hall needs, in the order in which they have to be loaded: some look into earlier ones. The texts come before.
    /// </summary>
    public static DataTable[] All =>
    [
        BlockedTextDataManager.Instance,
        UnitDataManager.Instance,
        MapDataManager.Instance,
        SpawnDataManager.Instance,
        LootNodeDataManager.Instance,
        MeleeDataManager.Instance,
        GunDataManager.Instance,
        GunModifyDataManager.Instance,
        EquipmentDataManager.Instance,
        ThrowableDataManager.Instance,
        ConsumableDataManager.Instance,
        AttachmentDataManager.Instance,
        AmmunitionDataManager.Instance,
        VehicleDataManager.Instance,
        CreatureDataManager.Instance,
        LevelDataManager.Instance.GetScoreDataManager(),
        LevelDataManager.Instance,
        LadderDataManager.Instance.GetScoreDataManager(),
        LadderDataManager.Instance,
        LadderGroupDataManager.Instance,
        BattleRatingDataManager.Instance.GetScoreDataManager(),
        BattleRatingDataManager.Instance,
        CharacterSkinDataManager.Instance,
        ChipDataManager.Instance,
        BadgeRankUpgradeDataManager.Instance,
        BadgeLevelUpgradeDataManager.Instance,
        BadgeDataManager.Instance,
        BadgeStatDataManager.Instance,
        BadgeAbilityDataManager.Instance,
        BadgeSetDataManager.Instance,
        SkinDataManager.Instance,
        SkinSetDataManager.Instance,
        ChestDataManager.Instance,
        AttributeRandomDataManager.Instance,
        QuestDataManager.Instance,
        SignDataManager.Instance,
        GiftPackDataManager.Instance,
        EventDataManager.Instance,
        LoginBonusDataManager.Instance,
        OnlineBonusDataManager.Instance,
        RechargeDailyBonusDataManager.Instance,
        RechargeAccumulateBonusDataManager.Instance,
        RechargeLeaderboardBonusDataManager.Instance,
        RaffleDataManager.Instance,
        AbilityDataManager.Instance,
        TalentDataManager.Instance,
        WarehouseItemDataManager.Instance,
        AdRewardDataManager.Instance,
    ];
}
