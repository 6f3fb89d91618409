namespace Vorrelund.Tests;

public sealed class RowsTests : IDisposable
{
    private readonly Lobby mLobby = new();
    private readonly Node mView, mContent;

    /// <summary>A scroll view 552 high.</summary>
    public RowsTests()
    {
        mView = Utility.GetTemplate(AssetBundleNames.GUI, "Notification", Scene.Canvas).Get("Panel/Scroll View");
        mContent = mView.Get("Viewport/Content");
    }

    public void Dispose() => mLobby.Dispose();

    private void ScrollBy(float way)
    {
        mContent.Y += way;
        mLobby.Frames(1);
    }

    [Fact]
    public void AGridKeepsItsOrderWhereverItIsScrolled()
    {
        var rows = new Rows<int>(mContent, "NotificationItem", (row, entry) => row.Name = entry.ToText())
        {
            Start = new(4, -10), Step = new(90, 100), Columns = 3, Foot = -8,
        };
        rows.Show(Enumerable.Range(0, 500));
        Assert.Equal(10 + 167 * 100 - 8, mContent.Height);

        rows.ScrollTo(301);
        ScrollBy(-700);
        Assert.Equal((9300, new Vector2(94, -10010)), (MathF.Round(mContent.Y), mContent.Get("301").Offset));
        var made = mContent.Children.Select(row => int.Parse(row.Name)).ToArray();
        Assert.Equal(Enumerable.Range(made[0], made.Length), made);
        Assert.InRange(made.Length, 18, 90);

        rows.Show([7, 8]);
        Assert.Equal((0, 2), (mContent.Y, mContent.Children.Length));
    }

    [Fact]
    public void RowsOfTheirOwnHeightFollowOneAnotherAndDoNotJump()
    {
        var rows = new Rows<int>(mContent, "NotificationItem", (row, entry) => row.Height = 100 + entry % 3 * 60) { Step = new(0, 80), Gap = 15 };
        rows.Show(Enumerable.Range(0, 500));
        rows.ScrollTo(300);
        var read = rows.Shown.Single(shown => shown.Entry == 300).Row;
        Assert.Equal(-mContent.Y, read.Y, 0.1f);

        ScrollBy(-400);
        Assert.Equal(-mContent.Y - 400, read.Y, 0.1f);
        Assert.All(mContent.Children.Zip(mContent.Children[1..]), pair => Assert.Equal(pair.First.Y - pair.First.Height - 15, pair.Second.Y));
    }
}
