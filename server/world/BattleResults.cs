namespace Vorrelund.Server;

/// <summary>Books a battle's rewards and statistics.</summary>
internal static class BattleResults
{
    /// <summary>
    /// The score curves of rating, experience and ladder. The third is that of the damage for the rating, of the time for experience.
    /// </summary>
    private const uint Outlived = 1, Kills = 2, Third = 3;

    private const float SecondsPerMinute = 60;

    /// <summary>Books the result of one unit, also of a bot or a player who is not in the world any more.</summary>
    internal static void Settle(WorldServer world, ServerBattle battle, ServerUnit unit)
    {
        var account = unit is ServerBot bot ? BotAccounts.Get(world, bot.Identity) : ((ServerPlayer)unit).Account;
        if (account.IsBot) new Goods(account).Give(RewardType.RT_CHARACTER, unit.Data.mKind, 1);
        var player = account.Player!;
        var calendar = world.Calendar;
        var visitor = world.Find(account.Id);
        void Send(ServerPacket packet) => visitor?.Send(packet);

        var score = unit.Score;
        bool hasFought = score.SecondsSurvived > 0;         // who never came, or left before it began, earns nothing
        var (outlived, kills, damage) = hasFought ? battle.Mode.GetMerit(unit) : default;
        long Rate(ScoreDataManager curves, float third)
            => curves.GetScore(Outlived, outlived) + curves.GetScore(Kills, kills) + curves.GetScore(Third, third);

        long rating = Rate(BattleRatingDataManager.Instance.GetScoreDataManager(), damage);
        float moneyBonus = Skins.GetMoneyBonus(player, unit.Data.mKind) + unit.Perks.GetBadgeStat(BadgeStat.BS_MONEY_BONUS)
            + unit.Perks.GetSet(Perks.BadgeSet.Fox);
        long silver = (long)Math.Round((battle.Rules.mSilver * score.SecondsSurvived / SecondsPerMinute + rating) * (1 + moneyBonus));
        long moreSilver = GetBonus(silver, player.MoreMoneyUntil, ref player.MoreMoneyBattles, WarehouseItemType.WIT_MONEY_TIME, calendar);

        long experience = hasFought ? Rate(LevelDataManager.Instance.GetScoreDataManager(), score.SecondsSurvived) : 0;
        experience += (long)(experience * unit.Perks.GetSet(Perks.BadgeSet.Swallow));
        long moreExperience = GetBonus(
            experience, player.MoreExperienceUntil, ref player.MoreExperienceBattles, WarehouseItemType.WIT_EXP_TIME, calendar);
        var ladder = GetLadder(player, battle.Rules.mMode);
        long points = ladder == null ? 0 : Rate(LadderDataManager.Instance.GetScoreDataManager(), 0);

        // The result goes first: with it the game counts the battle itself.
        var result = new ServerPacket(NetMessage.MSG_BATTLE_RESULT).U32((unit as ServerPlayer)?.BattleId ?? 0);
        result.U16((int)battle.Rules.mMode).I64(calendar.Now);
        result.U16(battle.Units.Count).U16(battle.Teams).I32(battle.Mode is ZombieMode ? battle.Mode.Goal : 0).U32(unit.Data.mKind);
        WriteScore(result, score, (uint)rating).F32(moneyBonus).I64(silver).I64(experience).I64(points);
        Send(result.I64(silver).I64(experience).I64(moreSilver).I64(moreExperience).I64(points));

        Count(player, battle.Rules.mMode, unit, (uint)rating);
        var goods = new Goods(account, Send);
        goods.Earn(CurrencyType.CRT_SILVER, silver + moreSilver);
        goods.AddExperience(BookWithinDailyLimit(player, experience + moreExperience, calendar));
        if (ladder != null) Send(Climb(ladder, points, battle.Rules.mMode));
        Send(Warehouse.WriteEffects(player));
        bool hasFled = unit is ServerPlayer { HasGivenUp: true } && score.SecondsSurvived < SecondsPerMinute;
        if (hasFought && !hasFled && !account.IsBot && GetPlace(unit) is { } place) Quests.CountBattle(account, place, calendar, visitor);
        world.MarkChanged();
        if (visitor != null) BattleQueue.ComeBack(visitor, battle, hasFought);
    }

    /// <summary>
    /// Quests ask for places in survival. Another battle counts as its last place, which is taking part; the tutorial does not count.
    /// </summary>
    private static int? GetPlace(ServerUnit unit) => unit.Battle.Mode switch
    {
        SurvivalMode => unit.Score.Rank,
        TutorialMode => null,
        _ => BattleModeDataManager.Instance.GetData(BattleMode.BM_SURVIVAL_SOLO)!.mMaxPlayers,
    };

    private static ServerPacket WriteScore(ServerPacket packet, Score score, uint rating)
        => packet.U16(score.Kills).U16(score.AlliesKills).F32(score.Damage).F32(score.Healed).F32(score.Travelled).U32(score.WeaponSwaps)
            .U32(rating).U16(score.Rank!.Value).F32(score.SecondsSurvived).U32(0);

    // ---------- what is kept

    /// <summary>What used warehouse items add, for a time and for some battles. The kind for battles follows the one for a time.</summary>
    private static long GetBonus(long amount, long until, ref uint battles, WarehouseItemType timed, Calendar calendar)
    {
        uint percent = until > calendar.Now ? GetPercent(timed) : 0;
        if (battles > 0 && amount > 0)
        {
            battles--;
            percent += GetPercent(timed + 1);
        }
        return amount * percent / 100;

        static uint GetPercent(WarehouseItemType type)
            => WarehouseItemDataManager.Instance.GetDataList().Values.FirstOrDefault(item => item.mType == (int)type)?.mStat1Value ?? 0;
    }

    /// <summary>
    /// Adds a battle to the player's records, just as the game does when it hears the result. Only a tutorial that broke off does not count here.
    /// </summary>
    private static void Count(PlayerRecord player, BattleMode mode, ServerUnit unit, uint rating)
    {
        if (mode == BattleMode.BM_TUTORIAL && unit is ServerPlayer { HasGivenUp: false } && unit.Battle.Mode.IsDecided) player.TutorialBattles++;
        var (record, board) = mode switch
        {
            BattleMode.BM_SURVIVAL_SOLO => (player.Solo, 0),
            BattleMode.BM_SURVIVAL_DUO => (player.Duo, 1),
            BattleMode.BM_SURVIVAL_SQUAD => (player.Squad, 2),
            BattleMode.BM_DEATHMATCH => (player.Deathmatch, (int?)null),
            BattleMode.BM_ZOMBIE => (player.Zombie, null),
            _ => (null, null),
        };
        if (record == null) return;
        var score = unit.Score;
        uint wins = unit.Battle.Mode.HasWon(unit) ? 1u : 0, kills = (uint)score.Kills;
        (record.Battles, record.Wins, record.Rating) = (record.Battles + 1, record.Wins + wins, record.Rating + rating);
        if (board != null && score.Rank <= Defines.BATTLE_SCORE_TOP_RANK) record.TopPlaces++;
        Utility.AddToTotal(ref record.Kills, ref record.MostKills, kills);
        Utility.AddToTotal(ref record.Damage, ref record.MostDamage, score.Damage);
        Utility.AddToTotal(ref record.SecondsSurvived, ref record.MostSecondsSurvived, score.SecondsSurvived);
        Utility.AddToTotal(ref record.Travelled, ref record.MostTravelled, score.Travelled);
        record.Healed += score.Healed;

        if (board is not { } place) return;
        foreach (var period in new[] { player.Ranking.Day, player.Ranking.Month })
        {
            var counts = period.Counts.AsSpan(place * 3);
            period.Battles[place]++;
            counts[0] += wins;
            Utility.AddToTotal(ref counts[2], ref counts[1], kills);
        }
        var used = player.Characters.Find(known => known.Kind == unit.Data.mKind)!;
        if (mode == BattleMode.BM_SURVIVAL_SOLO) (used.SoloBattles, used.SoloWins) = (used.SoloBattles + 1, used.SoloWins + wins);
        if (mode == BattleMode.BM_SURVIVAL_SQUAD) (used.SquadBattles, used.SquadWins) = (used.SquadBattles + 1, used.SquadWins + wins);
    }

    /// <summary>Returns as much of the experience as the daily limit still allows, and counts it towards that limit.</summary>
    private static long BookWithinDailyLimit(PlayerRecord player, long experience, Calendar calendar)
    {
        long today = player.ExperienceTime >= calendar.Today ? player.ExperienceOfDay : 0;
        long allowed = Math.Clamp(Defines.EXPERIENCE_RECEIVE_LIMIT_DAILY - today, 0, experience);
        (player.ExperienceOfDay, player.ExperienceTime) = (today + allowed, calendar.Now);
        return allowed;
    }

    private static Ladder? GetLadder(PlayerRecord player, BattleMode mode) => mode switch
    {
        BattleMode.BM_SURVIVAL_SOLO => player.SoloLadder,
        BattleMode.BM_SURVIVAL_SQUAD => player.SquadLadder,
        _ => null,
    };

    private static ServerPacket Climb(Ladder ladder, long points, BattleMode mode)
    {
        ladder.Points = Math.Max(0, ladder.Points + points);
        ladder.Rank = LadderDataManager.Instance.GetRank(ladder.Points);
        ladder.BestRank = Math.Max(ladder.BestRank, ladder.Rank);
        var packet = new ServerPacket(NetMessage.MSG_LADDER_UPDATE).U16((int)mode);
        ladder.Write(packet);
        return packet;
    }
}
