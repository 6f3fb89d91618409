namespace Vorrelund.Tests;

public class HelperTests
{
    [Theory]
    [InlineData(1234567.5f, "N0", "1,234,568")]
    [InlineData(0.125f, "0.0%", "12.5%")]
    [InlineData(12f, "0.##", "12")]
    [InlineData(0.3333333333f, "", "0.3333333")]
    [InlineData(-0.01f, "0.0", "0.0")]
    public void NumbersReadAlikeOnEveryMachine(float number, string pattern, string text) => Assert.Equal(text, number.ToText(pattern));

    [Theory]
    [InlineData(" a:1,b=2&c:3 ", "1", "2", "3")]
    [InlineData("a:1,a:2", "2", "", "")]
    [InlineData("a=b=c&b:&=x,,c = 4 ", "", "", "4")]
    [InlineData("", "", "", "")]
    public void LaunchArgumentsArePairs(string arguments, string a, string b, string c)
    {
        using var game = Game.Start();
        Environment.Instance.SetArguments("old:1");
        Environment.Instance.SetArguments(arguments);
        Assert.Equal([a, b, c, ""], new[] { "a", "b", "c", "old" }.Select(Environment.Instance.GetArgument));
    }

    [Fact]
    public void WhatIsFilledIntoAnAddressCannotChangeIt()
        => Assert.Equal("http://pay.example/?u=a%20b%26c%3D1%23&z=7", Environment.FillAddress("http://pay.example/?u={0}&z={1}", "a b&c=1#", "7"));

    [Theory]
    [InlineData("zh", Language.ChineseSimplified)]
    [InlineData("zh-CN", Language.ChineseSimplified)]
    [InlineData("zh-Hant-SG", Language.ChineseTraditional)]
    [InlineData("zh-hk", Language.ChineseTraditional)]
    [InlineData("ja-JP", Language.English)]
    [InlineData("", Language.English)]
    public void TheGameSpeaksThreeLanguages(string system, Language language) => Assert.Equal(language, Languages.Find(system));

    [Fact]
    public void EachStepOfLoadingWeighsItsShare()
    {
        var progress = new Progress(0.3f, 0.2f, 0.3f, 0.2f);
        progress.NextStep();
        progress.NextStep();
        Assert.Equal(0.65f, progress.GetProgress(0.5f), 0.0001f);
        for (int i = 0; i < 3; i++) progress.NextStep();
        Assert.Equal(1, progress.GetProgress(0.5f), 0.0001f);
    }

    [Theory]
    [InlineData(60, "60.0fps")]
    [InlineData(20, "20.0fps")]
    public void FramesAreCounted(int rate, string shown)
    {
        using var game = Game.Start();
        var node = new Node("Fps", Scene.Canvas);
        var text = node.Add(new Text());
        node.Add(new FpsCount());
        game.Frames(60, 1f / rate);
        Assert.Equal(shown, text.Content);
    }

    [Fact]
    public void AProcessWithoutAWindowFlashesNone()
    {
        Assert.Equal(0, FlashWinTool.GetProcessWnd());
        FlashWinTool.FlashWindow(0);
    }

    // ---------- angles and shapes

    [Fact]
    public void AnglesTurnTheShorterWay()
    {
        Assert.Equal(240, MathHelper.AngleClamp(600));
        Assert.Equal((20, 20), (MathHelper.AngleDelta(170, -170), MathHelper.AngleDelta(350, 10)));
        Assert.Equal((-175, 45), (MathHelper.AngleShift(170, -170, 15), MathHelper.AngleShift(0, 90, 45)));
        Assert.Equal((-5, 3), (MathHelper.MoveTowardsAngle(350, 10, 5), MathHelper.MoveTowardsAngle(0, 3, 5)));
        Assert.Equal(-90, MathHelper.AngleAroundAxis(Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY), 0.001f);
        Assert.Equal(90, MathHelper.AngleAroundAxis(Vector3.UnitX + Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitY), 0.001f);
        Assert.Equal((0, 1, -1), (MathHelper.Sign(-0f), MathHelper.Sign(0.1f), MathHelper.Sign(float.NaN)));
    }

    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(2, 0, true)]
    [InlineData(1, 1, true)]
    [InlineData(2, -0.01f, false)]
    [InlineData(5, 0, false)]
    public void APointIsInATriangleWhicheverWayItsCornersRun(float x, float y, bool inside)
    {
        Vector2 p = new(x, y), a = new(0, 0), b = new(4, 0), c = new(0, 4);
        Assert.Equal((inside, inside), (MathHelper.PointInTri2D(p, a, b, c), MathHelper.PointInTri2D(p, c, b, a)));
    }

    [Fact]
    public void CurvesAndSegmentsEndWhereTheyShould()
    {
        Assert.Equal(new Vector2(3, 0), MathHelper.ClosestPointOnSegment(new(0, 0), new(3, 0), new(9, 5)));
        Assert.Equal(new Vector2(2, 0), MathHelper.ClosestPointOnSegment(new(0, 0), new(3, 0), new(2, 5)));
        Assert.Equal(new Vector2(1, 1), MathHelper.ClosestPointOnSegment(new(1, 1), new(1, 1), new(2, 5)));
        Assert.Equal(new Vector3(1, 2, 0), MathHelper.Hermite(default, default, new(2, 4, 0), default, 0.5f));
        Assert.Equal(16, MathHelper.TriArea2(new(0, 0), new(0, 4), new(4, 0)));
        Assert.Equal(Vector3.UnitY, MathHelper.CalculateBasicFaceNormal(default, new(0, 0, 3), new(3, 0, 0)));
        Assert.Equal((1, 5, 2.5f), (Utility.SafeDivide(0, 0), Utility.SafeDivide(5, 0), Utility.SafeDivide(5, 2)));
    }

    // ---------- the server's calendar

    [Fact]
    public void DaysBeginAtTheServersMidnight()
    {
        long evening = Unix(2026, 3, 1, 23, 59, 59);      // a Sunday at UTC, already Monday 07:59:59 at the server
        Assert.Equal(7, Utility.GetHour(evening, 8));
        Assert.Equal((Unix(2026, 3, 1, 16), Unix(2026, 3, 2, 16)), (Utility.GetThisDay(evening, 8), Utility.GetNextDay(evening, 8)));
        Assert.Equal((Unix(2026, 3, 1, 23), Unix(2026, 3, 2)), (Utility.GetThisHour(evening, 8), Utility.GetNextHour(evening, 8)));

        long sunday = Unix(2026, 3, 1, 15), monday = Unix(2026, 3, 1, 16), nextSunday = Unix(2026, 3, 8, 15);
        Assert.Equal((false, true), (Utility.IsSameWeek(sunday, monday, 8), Utility.IsSameWeek(monday, nextSunday, 8)));
        Assert.Equal((true, false), (Utility.IsSameDay(monday, evening, 8), Utility.IsSameDay(sunday, monday, 8)));
    }

    private static long Unix(int year, int month, int day, int hour = 0, int minute = 0, int second = 0)
        => new DateTimeOffset(year, month, day, hour, minute, second, TimeSpan.Zero).ToUnixTimeSeconds();

    // ---------- texts

    [Fact]
    public void NamesFromTheWireEndAtTheFirstNul()
    {
        Assert.Equal("Wren", Utility.TrimString("Wren\0\0x"));
        Assert.Equal((true, false), (Utility.IsStringNull("NULL"), Utility.IsStringNull(" null")));
        Assert.Equal("#FEF105FF", Utility.GetHexColor(Defines.ColorBadgeStatHighlighting));
    }

    [Theory]
    [InlineData(0, "0s")]
    [InlineData(60, "1m")]
    [InlineData(3661, "1h1m1s")]
    [InlineData(86400, "1d")]
    [InlineData(-5, "")]
    public void LengthsLeaveOutWhatIsNothing(long seconds, string text)
    {
        using var game = Game.Start();
        TextDataManager.Instance.Load("15087\td\n15088\th\n15089\tm\n15090\ts");
        Assert.Equal(text, Utility.GetTimeString(seconds));
    }
}
