namespace Vorrelund;

/// <summary>
/// A change of the account that the world server has reported. All open windows get it once the account is up to date, and read from there
/// what they show; it carries only what the account does not keep:
///
/// <code>
///     public override void HandleAccountEvent(AccountEvent accountEvent)
///     {
///         if (accountEvent is FriendsChanged friends) Refresh(friends.Rebuild);
///     }
/// </code>
/// </summary>
public abstract record AccountEvent
{
    public void Raise() => GUISystem.Instance.RaiseAccountEvent(this);
}

/// <summary>Rewards for the congratulating window to show; messages of their own add them to the account.</summary>
public record RewardsReceived(params Reward[] Rewards) : AccountEvent
{
    public static void RaiseMoney(CurrencyType currency, long amount)
        => new RewardsReceived(new Reward(RewardType.RT_MOENY, (uint)currency, (uint)amount)).Raise();
}

/// <summary>The player's money, character or anything else that the top of the lobby shows.</summary>
public record PlayerChanged : AccountEvent;

// ---------- other players

/// <summary>Rebuild: a friend was added or removed, not just a status changed.</summary>
public record FriendsChanged(bool Rebuild) : AccountEvent;
public record NotificationsChanged : AccountEvent;

/// <summary>A new notification that asks for an answer.</summary>
public record NotificationArrived(Notification Notification) : AccountEvent;

/// <summary>Rebuild: a member came or left, not just a status changed.</summary>
public record PartyChanged(bool Rebuild) : AccountEvent;

/// <summary>The player has joined a party, or somebody has joined the player's own.</summary>
public record PartyGathered : AccountEvent;
public record PreferedBattleModeChanged : AccountEvent;
public record ChatArrived(ChatCache.Chat Chat) : AccountEvent;

/// <summary>The whisper did not arrive.</summary>
public record ChatRefused(string Reason) : AccountEvent;

// ---------- fame

/// <summary>The statistics of a player, as asked for; they open the window about that player.</summary>
public record PlayerStatsArrived(uint Player, PlayerStats Stats) : AccountEvent;

/// <summary>Prev: the board of the previous period, which comes without the player's own rank (0).</summary>
public record LeaderboardArrived(bool Prev, LeaderboardType Type, ushort Page, LeaderboardItem[] Items, ushort MyRank) : AccountEvent;

/// <summary>The player's own counters, places and rewards.</summary>
public record LeaderboardInfoChanged : AccountEvent;
public record NameplateChanged : AccountEvent;

// ---------- what the player owns

public record ChestsChanged : AccountEvent;

/// <summary>Goods: the depot ids of what the chest held.</summary>
public record ChestOpened(Chest Chest, Reward Reward, uint[] Goods) : AccountEvent;
public record WarehouseItemsChanged : AccountEvent;
public record CharactersChanged : AccountEvent;
public record TalentsChanged : AccountEvent;
public record SkinsSalvaged : AccountEvent;
public record SkinApplied : AccountEvent;
public record SkinReforged(Skin Skin) : AccountEvent;
public record ChipExchanged(Chip Chip) : AccountEvent;
public record BadgeSalvaged : AccountEvent;

/// <summary>A badge was raised, reforged, put on or taken off; none was added or removed.</summary>
public record BadgesChanged : AccountEvent;

/// <summary>Level, Experience: what the badge had before.</summary>
public record BadgeLevelUpgraded(Badge Badge, ushort Level, long Experience) : AccountEvent;
public record BadgeRankUpgraded(Badge Badge, ushort Rank) : AccountEvent;

/// <summary>Ability: the one that the badge may take in place of its own.</summary>
public record BadgeReforged(Badge Badge, uint Ability) : AccountEvent;

// ---------- what the player is offered

public record QuestsChanged : AccountEvent;
public record MailsChanged : AccountEvent;

/// <summary>A recharge was paid.</summary>
public record RechargesChanged : AccountEvent;
public record FirstRechargeRewarded : AccountEvent;

/// <summary>The rewards for signing in, the events' bonuses or the gift pack.</summary>
public record EventsChanged : AccountEvent;
public record RaffleDrawn(Reward Reward) : AccountEvent;
public record WeaponsRented : AccountEvent;
