namespace Vorrelund;

/// A change of the account that the world server has reported. All open windows get it once the account is up to date, and read from there
/// what they show; it carries only what the account does not keep:
///
///     public override void HandleNews(AccountNews news)
///     {
///         if (news is FriendsChanged friends) Refresh(friends.Rebuild);
///     }
public abstract record AccountNews
{
    public void Tell() => GUISystem.Instance.Tell(this);
}

/// Rewards for the congratulating window to show; messages of their own add them to the account.
public record RewardsReceived(params Reward[] Rewards) : AccountNews
{
    public static void TellMoney(CurrencyType currency, long amount)
        => new RewardsReceived(new Reward(RewardType.RT_MOENY, (uint)currency, (uint)amount)).Tell();
}

/// The player's money, character or anything else that the top of the lobby shows.
public record PlayerChanged : AccountNews;

// ---------- other players

/// Rebuild: a friend was added or removed, not just a status changed.
public record FriendsChanged(bool Rebuild) : AccountNews;
public record NotificationsChanged : AccountNews;

/// A new notification that asks for an answer.
public record NotificationArrived(Notification Notification) : AccountNews;

/// Rebuild: a member came or left, not just a status changed.
public record PartyChanged(bool Rebuild) : AccountNews;

/// The player has joined a party, or somebody has joined the player's own.
public record PartyGathered : AccountNews;
public record PreferedBattleModeChanged : AccountNews;
public record ChatArrived(ChatCache.Chat Chat) : AccountNews;

/// The whisper did not arrive.
public record ChatRefused(string Reason) : AccountNews;

// ---------- fame

/// The statistics of a player, as asked for; they open the window about that player.
public record PlayerStatsArrived(uint Player, PlayerStats Stats) : AccountNews;

/// Prev: the board of the previous period, which comes without the player's own rank (0).
public record LeaderboardArrived(bool Prev, LeaderboardType Type, ushort Page, LeaderboardItem[] Items, ushort MyRank) : AccountNews;

/// The player's own counters, places and rewards.
public record LeaderboardInfoChanged : AccountNews;
public record NameplateChanged : AccountNews;

// ---------- what the player owns

public record ChestsChanged : AccountNews;

/// Goods: the depot ids of what the chest held.
public record ChestOpened(Chest Chest, Reward Reward, uint[] Goods) : AccountNews;
public record WarehouseItemsChanged : AccountNews;
public record CharactersChanged : AccountNews;
public record TalentsChanged : AccountNews;
public record SkinsSalvaged : AccountNews;
public record SkinApplied : AccountNews;
public record SkinReforged(Skin Skin) : AccountNews;
public record ChipExchanged(Chip Chip) : AccountNews;
public record BadgeSalvaged : AccountNews;

/// A badge was raised, reforged, put on or taken off; none was added or removed.
public record BadgesChanged : AccountNews;

/// Level, Experience: what the badge had before.
public record BadgeLevelUpgraded(Badge Badge, ushort Level, long Experience) : AccountNews;
public record BadgeRankUpgraded(Badge Badge, ushort Rank) : AccountNews;

/// Ability: the one that the badge may take in place of its own.
public record BadgeReforged(Badge Badge, uint Ability) : AccountNews;

// ---------- what the player is offered

public record QuestsChanged : AccountNews;
public record MailsChanged : AccountNews;

/// A recharge was paid.
public record RechargesChanged : AccountNews;
public record FirstRechargeRewarded : AccountNews;

/// The rewards for signing in, the events' bonuses or the gift pack.
public record EventsChanged : AccountNews;
public record RaffleDrawn(Reward Reward) : AccountNews;
public record WeaponsRented : AccountNews;

/// The video after a battle has paid its reward, and is not offered again.
public record BattleAdvertRewarded : AccountNews;
