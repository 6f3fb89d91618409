namespace Vorrelund.Server;

/// What characters wear for its powers, and the chips that can be exchanged for badges and characters.
internal static class Badges
{
    internal static void SendAll(Visitor visitor)
    {
        visitor.Send(Frame.InParts(NetMessage.MSG_CHIPS_GET, visitor.Player.Chips, Warehouse.Write));
        visitor.Send(Frame.InParts(NetMessage.MSG_BADGES_GET, visitor.Player.Badges, Write));
    }

    /// What it is good for is a matter of luck.
    internal static Badge Make(uint id, uint kind) => new()
    {
        Id = id,
        Kind = kind,
        Stats = Some(BadgeStatDataManager.Instance.GetDataList().Keys, Defines.BADGE_MAX_STATS),
        Ability = Some(BadgeAbilityDataManager.Instance.GetDataList().Keys, 1).FirstOrDefault(),
    };

    private static T[] Some<T>(IEnumerable<T> all, int count) => [.. all.OrderBy(_ => Random.Shared.Next()).Take(count)];

    internal static void Write(Frame frame, Badge badge)
    {
        frame.U32(badge.Id).U32(badge.Kind).U16(badge.Rank).U16(badge.Level).I64(badge.Experience);
        frame.Row(3, badge.Stats, (frame, type) => frame.U16(type)).U32(badge.Ability);
    }
}

public class Badge
{
    public uint Id, Kind, Ability;
    public ushort Rank = Defines.BADGE_DEFAULT_RANK, Level = Defines.BADGE_DEFAULT_LEVEL;
    public long Experience;

    /// BadgeStat: how strong they are follows from the level.
    public ushort[] Stats = new ushort[Defines.BADGE_MAX_STATS];
}
