namespace Vorrelund;

/// <summary>Counters at the top: who has come, who is alive, and whom the player has killed.</summary>
public class GUIEntityBattleScore : GUIEntity
{
    private const uint TextJoined = 15021, TextAlive = 10022, TextKills = 10021;
    private const float Gap = 25;

    private readonly Item mJoin = new(TextJoined), mAlive = new(TextAlive), mKill = new(TextKills);
    private Battle mBattle = null!;

    /// <summary>The counters are windows of their own: a hidden one takes no room.</summary>
    public override void Destroy() => Array.ForEach([mJoin, mAlive, mKill], item => item.Destroy());

    public void Setup(Battle battle)
    {
        mBattle = battle;
        ShowCounters();
    }

    /// <summary>Updates the counters and lays them out from right to left.</summary>
    public void Refresh()
    {
        mJoin.SetScore(mBattle.GetNumLoadedCombatants().ToText());
        mAlive.SetScore(mBattle.GetNumSurvivors().ToText());
        mKill.SetScore((mBattle.GetLocalPlayer()?.GetBattleScore().mKills ?? 0).ToText());
        var location = mJoin.GetLocation();
        foreach (var item in new[] { mJoin, mAlive, mKill })
        {
            item.SetLocation(location);
            if (item.IsVisible()) location.X -= item.GetSize().X + Gap;
        }
    }

    /// <summary>Chooses the counters. Until the battle begins, only that of who has come is shown.</summary>
    public void ShowCounters()
    {
        bool running = mBattle.GetState() >= Battle.State.RUNNING;
        mJoin.SetVisible(!running);
        mAlive.SetVisible(running);
        mKill.SetVisible(running);
        Refresh();
    }

    public void FlashKill() => mKill.Flash();

    /// <summary>One counter, as wide as its texts.</summary>
    public class Item
    {
        private static readonly Vector2 sMargin = new(6, 10);

        private readonly Node mWindow = Utility.OpenWindow("BattleScore");
        private readonly TweenRunner mTween;

        public Item(uint title)
        {
            mTween = new TweenRunner(mWindow);
            mWindow.SetText("TitleBG/Title", Utility.GetText(title));
            SetVisible(false);
        }

        public void SetScore(string score)
        {
            mWindow.SetText("ScoreBG/Score", score);
            var title = Fit("TitleBG", "Title");
            var value = Fit("ScoreBG", "Score");
            value.X = -title.Width;
            mWindow.Size = new Vector2(title.Width + value.Width, Math.Max(title.Height, value.Height));
        }

        private Node Fit(string background, string text)
        {
            var node = mWindow.Get(background);
            var content = mWindow.Get<Text>($"{background}/{text}");
            node.Size = new Vector2(content.PreferredWidth, content.PreferredHeight) + sMargin;
            return node;
        }

        public void SetVisible(bool visible)
        {
            mTween.StopTween();
            mWindow.Opacity = visible ? 1 : 0;
        }

        /// <summary>Shows it for a few seconds.</summary>
        public void Flash() => mTween.FadeInAndOut(0.1f, 5, 0.2f);

        public bool IsVisible() => mWindow.Opacity > 0;
        public Vector2 GetLocation() => mWindow.Offset;
        public void SetLocation(Vector2 location) => mWindow.Offset = location;
        public Vector2 GetSize() => mWindow.Size;
        public void Destroy() => mWindow.Destroy();
    }
}
