namespace Vorrelund;

/// A change of the account that the world server has reported. All open windows get it once the account is up to date, and read from there
/// what they show; it carries only what the account does not keep:
///
///     public override void HandleAccountEvent(AccountEvent accountEvent)
///     {
///         if (accountEvent is FriendsChanged friends) Refresh(friends.Rebuild);
///     }
public abstract record AccountEvent
{
    public void Raise() => GUISystem.Instance.RaiseAccountEvent(this);
}

/// Rewards for the congratulating window to show; messages of their own add them to the account.
public record RewardsReceived(params Reward[] Rewards) : AccountEvent
{
    public static void RaiseMoney(CurrencyType currency, long amount)
        => new RewardsReceived(new Reward(RewardType.RT_MOENY, (uint)currency, (uint)amount)).Raise();
}

/// The player's money, character or anything else that the top of the lobby shows.
public record PlayerChanged : AccountEvent;

// ---------- other players

/// Rebuild: a friend was added or removed, not just a status changed.
public record FriendsChanged(bool Rebuild) : AccountEvent;
public record NotificationsChanged : AccountEvent;

/// A new notification that asks for an answer.
public record NotificationArrived(Notification Notification) : AccountEvent;

/// Rebuild: a member came or left, not just a status changed.
public record PartyChanged(bool Rebuild) : AccountEvent;

/// The player has joined a party, or somebody has joined the player's own.
public record PartyGathered : AccountEvent;
public record PreferedBattleModeChanged : AccountEvent;
public record ChatArrived(ChatCache.Chat Chat) : AccountEvent;

/// The whisper did not arrive.
public record ChatRefused(string Reason) : AccountEvent;

// ---------- fame

/// The statistics of a player, as asked for; they open the window about that player.
public record PlayerStatsArrived(uint Player, PlayerStats Stats) : AccountEvent;

/// Prev: the board of the previous period, which comes without the player's own rank (0).
public record LeaderboardArrived(bool Prev, LeaderboardType Type, ushort Page, LeaderboardItem[] Items, ushort MyRank) : AccountEvent;

/// The player's own counters, places and rewards.
public record LeaderboardInfoChanged : AccountEvent;
public record NameplateChanged : AccountEvent;

// ---------- what the player owns

public record ChestsChanged : AccountEvent;

/// Goods: the depot ids of what the chest held.
public record ChestOpened(Chest Chest, Reward Reward, uint[] Goods) : AccountEvent;
public record WarehouseItemsChanged : AccountEvent;
public record CharactersChanged : AccountEvent;
public record TalentsChanged : AccountEvent;
public record SkinsSalvaged : AccountEvent;
public record SkinApplied : AccountEvent;
public record SkinReforged(Skin Skin) : AccountEvent;
public record ChipExchanged(Chip Chip) : AccountEvent;
public record BadgeSalvaged : AccountEvent;

/// A badge was raised, reforged, put on or taken off; none was added or removed.
public record BadgesChanged : AccountEvent;

/// Level, Experience: what the badge had before.
public record BadgeLevelUpgraded(Badge Badge, ushort Level, long Experience) : AccountEvent;
public record BadgeRankUpgraded(Badge Badge, ushort Rank) : AccountEvent;

/// Ability: the one that the badge may take in place of its own.
public record BadgeReforged(Badge Badge, uint Ability) : AccountEvent;

// ---------- what the player is offered

public record QuestsChanged : AccountEvent;
public record MailsChanged : AccountEvent;

/// A recharge was paid.
public record RechargesChanged : AccountEvent;
public record FirstRechargeRewarded : AccountEvent;

/// The rewards for signing in, the events' bonuses or the gift pack.
public record EventsChanged : AccountEvent;
public record RaffleDrawn(Reward Reward) : AccountEvent;
public record WeaponsRented : AccountEvent;

/// The video after a battle has paid its reward, and is not offered again.
public record BattleAdvertRewarded : AccountEvent;
