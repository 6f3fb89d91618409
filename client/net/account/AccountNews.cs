namespace Vorrelund;

/// What the world server has said about the account. All open windows hear it when the account has changed already, and read there what
/// they show; only what is kept nowhere comes along:
///
///     public override void HandleNews(AccountNews news)
///     {
///         if (news is FriendsChanged friends) Refresh(friends.Rebuild);
///     }
public abstract record AccountNews
{
    public void Tell() => GUISystem.Instance.Tell(this);
}

/// For the window that congratulates. All of it has come already, or comes with messages of its own.
public record RewardsReceived(params Reward[] Rewards) : AccountNews
{
    public static void TellMoney(CurrencyType currency, long amount)
        => new RewardsReceived(new Reward(RewardType.RT_MOENY, (uint)currency, (uint)amount)).Tell();
}

/// His money, his character, or what else the top of the lobby shows.
public record PlayerChanged : AccountNews;

// ---------- other players

/// Rebuild: somebody came or went, and not only his status changed.
public record FriendsChanged(bool Rebuild) : AccountNews;
public record NotificationsChanged : AccountNews;

/// It came just now, and asks for an answer.
public record NotificationArrived(Notification Notification) : AccountNews;

/// Rebuild: somebody came or went, and not only his status changed.
public record PartyChanged(bool Rebuild) : AccountNews;

/// The player has joined others, or somebody has joined him.
public record PartyGathered : AccountNews;
public record PreferedBattleModeChanged : AccountNews;
public record ChatArrived(ChatCache.Chat Chat) : AccountNews;

/// The whisper did not arrive.
public record ChatRefused(string Reason) : AccountNews;

// ---------- fame

/// The answer to a question: it opens the window about a player.
public record PlayerStatsArrived(uint Player, PlayerStats Stats) : AccountNews;

/// Prev: of the time before, where the own rank is not told and 0.
public record LeaderboardArrived(bool Prev, LeaderboardType Type, ushort Page, LeaderboardItem[] Items, ushort MyRank) : AccountNews;

/// The player's own counters, places and rewards.
public record LeaderboardInfoChanged : AccountNews;
public record NameplateChanged : AccountNews;

// ---------- what the player owns

public record ChestsChanged : AccountNews;

/// Goods: what came out of it, by their ids in the depot.
public record ChestOpened(Chest Chest, Reward Reward, uint[] Goods) : AccountNews;
public record WarehouseItemsChanged : AccountNews;
public record CharactersChanged : AccountNews;
public record TalentsChanged : AccountNews;
public record SkinsSalvaged : AccountNews;
public record SkinApplied : AccountNews;
public record SkinReforged(Skin Skin) : AccountNews;
public record ChipExchanged(Chip Chip) : AccountNews;
public record BadgeSalvaged : AccountNews;

/// One was raised, reforged, put on or taken off; none came or went.
public record BadgesChanged : AccountNews;

/// From this level and experience to what the badge has now.
public record BadgeLevelUpgraded(Badge Badge, ushort Level, long Experience) : AccountNews;
public record BadgeRankUpgraded(Badge Badge, ushort Rank) : AccountNews;

/// The badge could have this ability in place of its own.
public record BadgeReforged(Badge Badge, uint Ability) : AccountNews;

// ---------- what the player is offered

public record QuestsChanged : AccountNews;
public record MailsChanged : AccountNews;

/// Something was paid for.
public record RechargesChanged : AccountNews;
public record FirstRechargeRewarded : AccountNews;

/// Signing in, bonuses of events, the gift pack.
public record EventsChanged : AccountNews;
public record RaffleDrawn(Reward Reward) : AccountNews;
public record WeaponsRented : AccountNews;

/// The video after a battle has been paid for, and is not offered again.
public record BattleAdvertRewarded : AccountNews;
