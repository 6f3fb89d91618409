namespace Vorrelund;

/// <summary>Money, levels, ranks and talents. Nothing of it changes before the server says so.</summary>
internal static class ProgressMessages
{
    public static readonly Dictionary<NetMessage, Action<NetReader>> Handlers = new()
    {
        [NetMessage.MSG_MONEY_MODIFY] = HandleModifyMoney,
        [NetMessage.MSG_CHARACTER_SELECT] = HandleSelectCharacter,
        [NetMessage.MSG_BATTLE_ZOMBIE_PARTICIPATE] = HandleBattleZombieParticipate,
        [NetMessage.MSG_CURRENCY_EXCHANGE] = HandleCurrencyExchange,
        [NetMessage.MSG_EXPERIENCE_UPDATE] = HandleExperienceUpdate,
        [NetMessage.MSG_LADDER_UPDATE] = HandleLadderUpdate,
        [NetMessage.MSG_TALENT_UPDATE] = HandleTalentUpdate,
    };

    private static PlayerInfo Player => LocalPlayer.Instance.GetPlayerInfo();

    private static void HandleBattleZombieParticipate(NetReader br)
    {
        Player.mBattleZombieTime = br.Int64();
        Player.mBattleZombieTimesDaily = br.U32();
    }

    private static void HandleModifyMoney(NetReader br)
    {
        var currency = (CurrencyType)br.U16();
        long diff = br.Int64();
        LocalPlayer.Instance.ModifyMoney(currency, diff);
        new PlayerChanged().Raise();
    }

    private static void HandleSelectCharacter(NetReader br)
    {
        Player.mCharacter = br.U32();
        new PlayerChanged().Raise();
    }

    /// <summary>The server names one of the offers that the client knows, too. The money itself comes with a message of its own.</summary>
    private static void HandleCurrencyExchange(NetReader br)
    {
        if (br.Index(Defines.CurrencyExchangeCurrency.Length) is { } offer)
            RewardsReceived.RaiseMoney(CurrencyType.CRT_SILVER, Defines.CurrencyExchangeCurrency[offer] + Defines.CurrencyExchangeBonus[offer]);
    }

    private static void HandleExperienceUpdate(NetReader br)
    {
        Player.mLevel = br.U16();
        Player.mExperience = br.Int64();
        Player.mExperienceReceiveDaily = br.Int64();
        Player.mExperienceReceiveTime = br.Int64();
        new PlayerChanged().Raise();
    }

    private static void HandleLadderUpdate(NetReader br)
    {
        var mode = (BattleMode)br.U16();
        if (mode == BattleMode.BM_SURVIVAL_SOLO) Player.LadderSolo = new LadderStanding(br);
        if (mode == BattleMode.BM_SURVIVAL_SQUAD) Player.LadderSquad = new LadderStanding(br);
    }

    private static void HandleTalentUpdate(NetReader br)
    {
        br.Patch(Player.mTalents);
        new TalentsChanged().Raise();
    }
}
