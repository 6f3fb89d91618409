namespace Vorrelund.Tests;

/// It is 23:30 on the last day but one of a month, and stays so until a test moves it.
internal sealed class Clock : TimeProvider
{
    public DateTimeOffset Now = new(2031, 5, 30, 21, 30, 0, TimeSpan.Zero);
    public override DateTimeOffset GetUtcNow() => Now;
    public override TimeZoneInfo LocalTimeZone { get; } = TimeZoneInfo.CreateCustomTimeZone("East", TimeSpan.FromHours(2), "East", "East");
}
