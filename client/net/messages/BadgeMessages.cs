/*
 * Turns the server's answers about badges and shards into changes of the depot and events for the
 * rest of the client. The Handlers table leads from a message to its method, which reads the
 * fields in wire order, looks up the object by ID and raises events once it is found. An ID that
 * the depot does not know is mostly dropped without an event; only the selection of badges reports
 * a change regardless.
 */
namespace Vorrelund;

/// <summary>Badges are upgraded, reforged, equipped and salvaged; shards are exchanged for badges and characters.</summary>
internal static class BadgeMessages
{
    public static readonly Dictionary<NetMessage, Action<NetReader>> Handlers = new()
    {
        [NetMessage.MSG_CHIP_EXCHANGE] = HandleChipExchange,
        [NetMessage.MSG_BADGE_LEVEL_UPGRADE] = HandleBadgeLevelUpgrade,
        [NetMessage.MSG_BADGE_RANK_UPGRADE] = HandleBadgeRankUpgrade,
        [NetMessage.MSG_BADGE_REFORGE] = HandleBadgeReforge,
        [NetMessage.MSG_BADGE_REFORGE_CONFIRM] = HandleBadgeReforgeConfirm,
        [NetMessage.MSG_BADGE_SALVAGE] = HandleBadgeSalvage,
        [NetMessage.MSG_BADGE_SELECT] = HandleBadgeSelect,
    };

    private static Depot Depot => LocalPlayer.Instance.GetDepot();

    private static void HandleBadgeLevelUpgrade(NetReader br)
        => HandleUpgrade(br, (badge, old) => new BadgeLevelUpgraded(badge, old.mLevel, old.mExperience));
    private static void HandleBadgeRankUpgrade(NetReader br) => HandleUpgrade(br, (badge, old) => new BadgeRankUpgraded(badge, old.mRank));

    private static void HandleChipExchange(NetReader br)
    {
        // An unknown shard ends the handling here, whereas a known shard whose kind is missing
        // from the tables gives null data: both comparisons are then false, and only ChipExchanged
        // is raised.
        if (Depot.GetChip(br.U32()) is not { } chip) return;
        var data = ChipDataManager.Instance.GetData(chip.GetInstance().mKind);
        if (data?.mType == (int)ChipType.CPT_CHARACTER) new RewardsReceived(new Reward(RewardType.RT_CHARACTER, data.mPrototypeKind)).Raise();
        if (data?.mType == (int)ChipType.CPT_BADGE) new RewardsReceived(new Reward(RewardType.RT_BADGE, data.mPrototypeKind)).Raise();
        new ChipExchanged(chip).Raise();
    }

    private static void HandleUpgrade(NetReader br, Func<Badge, BadgeStats, AccountEvent> accountEvent)
    {
        var instance = new BadgeInstance(br);
        if (Depot.GetBadge(instance.mID) is not { } badge) return;
        // Must be taken before SetInstance, after which GetInstance returns the new stats. For a
        // badge going from level 3 to 4, the event carries 3 as the old level while the badge
        // itself already shows 4.
        var old = badge.GetInstance().mStats;
        badge.SetInstance(instance);
        accountEvent(badge, old).Raise();
        new BadgesChanged().Raise();
    }

    /// <summary>The badge keeps its ability until the player has chosen.</summary>
    private static void HandleBadgeReforge(NetReader br)
    {
        var badge = Depot.GetBadge(br.U32());
        // Only passed on in the event; the badge changes when the confirmation arrives.
        uint ability = br.U32();
        if (badge != null) new BadgeReforged(badge, ability).Raise();
    }

    private static void HandleBadgeReforgeConfirm(NetReader br)
    {
        var badge = Depot.GetBadge(br.U32());
        uint ability = br.U32();
        if (badge == null) return;
        // Written into the existing instance, as the message brings only the ability and not a
        // whole BadgeInstance.
        badge.GetInstance().mStats.mAbility = ability;
        new BadgesChanged().Raise();
    }

    private static void HandleBadgeSalvage(NetReader br)
    {
        uint id = br.U32();
        var currency = (CurrencyType)br.U16();
        long amount = br.Int64();
        // Checked before the money is announced, so a badge that is not in the depot yields
        // neither a reward event nor a removal.
        if (Depot.GetBadge(id) == null) return;
        RewardsReceived.RaiseMoney(currency, amount);
        Depot.RemoveBadge(id);
        new BadgeSalvaged().Raise();
    }

    private static void HandleBadgeSelect(NetReader br)
    {
        // The character's ID comes first and the rest of the message is patched into its badges.
        // For an unknown character the rest stays unread, yet BadgesChanged is still raised.
        if (LocalPlayer.Instance.GetCharacterManager().GetCharacter(br.U32()) is { } character) br.Patch(character.mBadges);
        new BadgesChanged().Raise();
    }
}
