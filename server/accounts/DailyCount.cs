namespace Vorrelund.Server;

/// <summary>How often something was done on the day when it was done last.</summary>
public class DailyCount
{
    public long Time;
    public ushort Times;

    internal int Get(Calendar calendar) => Time >= calendar.Today ? Times : 0;

    internal void Add(int times, Calendar calendar)
    {
        Times = (ushort)(Get(calendar) + times);
        Time = calendar.Now;
    }

    internal void Write(ServerPacket packet) => packet.I64(Time).U16(Times);
}
