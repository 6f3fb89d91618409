namespace Vorrelund.Server;

/// <summary>What players show of themselves.</summary>
internal static class Profiles
{
    private const int ShortWealthRank = 10, LongWealthRank = 100;

    [Answers(NetMessage.MSG_PLAYER_STATS)]
    internal static void Show(Visitor visitor, Request request)
    {
        uint id = request.U32();
        if (visitor.World.Accounts.Find(id) is not { Player: { } player } account) return;
        var answer = new ServerPacket(request.Message).U32(id);
        Friends.WriteCard(answer, account);
        answer.U16(player.Level).I64(player.Experience);
        player.SoloLadder.Write(answer);
        player.SquadLadder.Write(answer);
        player.Solo.Write(answer);
        player.Squad.Write(answer);

        var favourite = player.Characters.MaxBy(character => character.SoloBattles + character.SquadBattles) ?? new CharacterRecord();
        answer.U16(player.Nameplate).U32(favourite.Kind);
        answer.U32(favourite.SoloBattles + favourite.SquadBattles).U32(favourite.SoloWins + favourite.SquadWins);
        visitor.Send(answer);
    }

    [Answers(NetMessage.MSG_NAMEPLATE_UPDATE)]
    internal static void ChooseNameplate(Visitor visitor, Request request)
    {
        var player = visitor.Player;
        ushort nameplate = request.U16();
        int rank = player.Ranking.FormerRanks[(int)LeaderboardType.LT_WEALTH];
        bool valid = (Nameplate)nameplate switch
        {
            Nameplate.NP_DEFAULT => true,
            Nameplate.NP_WEALTH_16M => player.Wealth > LocalPlayer.FortuneWealth,
            Nameplate.NP_WEALTH_RANK_100 => rank is >= 1 and <= LongWealthRank,
            Nameplate.NP_WEALTH_RANK_10 => rank is >= 1 and <= ShortWealthRank,
            _ => false,
        };
        if (!valid) return;
        player.Nameplate = nameplate;
        visitor.Send(new ServerPacket(request.Message).U16(nameplate));
    }
}
