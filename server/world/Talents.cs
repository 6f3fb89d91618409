namespace Vorrelund.Server;

/// <summary>The talents of players, who choose one of three at every fifth level.</summary>
internal static class Talents
{
    [Answers(NetMessage.MSG_TALENT_UPDATE)]
    internal static void Choose(Visitor visitor, Request request)
    {
        var wanted = request.Many(request.U16(), () => (Row: request.U16(), Talent: request.U32()));
        var chosen = wanted.FindAll(choice => IsIn(choice.Row, choice.Talent) && IsReached(visitor.Player, choice.Talent));
        if (chosen.Count == 0) return;
        var answer = new ServerPacket(request.Message).U16(chosen.Count);
        foreach (var (row, talent) in chosen)
        {
            visitor.Player.Talents[row] = talent;
            answer.U16(row).U32(talent);
        }
        visitor.Send(answer);
    }

    /// <summary>Whether the talent belongs to this row of the choice. The table lists them row by row.</summary>
    private static bool IsIn(ushort row, uint talent) => TalentDataManager.Instance.GetDataList().Keys
        .Skip(row * Defines.NUM_AVAILABLE_TALENT_PER_LEVEL).Take(Defines.NUM_AVAILABLE_TALENT_PER_LEVEL).Contains(talent);

    private static bool IsReached(PlayerRecord player, uint talent) => player.Level >= TalentDataManager.Instance.GetData(talent)!.mLevelRequired;
}
