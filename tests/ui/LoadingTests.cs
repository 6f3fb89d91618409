namespace Vorrelund.Tests;

public class LoadingTests
{
    [Fact]
    public void TheCountdownRunsToNothingAndStaysThere()
    {
        using var game = Game.Start();
        GUISystem.Instance.Initialise();
        GUISystem.Instance.AddEntity<GUIEntityLoading>().ShowCountdown(3.2f);
        var time = Scene.Canvas.Search("Loading")!.Get<Text>("Time");
        var shown = new List<string>();
        foreach (float step in new[] { 0.1f, 0.2f, 2.8f, 0.2f, 5 })
        {
            game.Frames(1, step);
            GUISystem.Instance.Update(Math.Min(step, 0.1f));      // a long frame counts as a short one, but the server does not wait
            shown.Add(time.Content);
        }
        Assert.Equal(["4", "3", "1", "0", "0"], shown);
    }

    [Theory]
    [InlineData(Language.English, "Logo_en")]
    [InlineData(Language.ChineseTraditional, "Logo")]
    public void ItShowsTheLogoOfThePlayersLanguage(Language language, string logo)
    {
        using var game = Game.Start();
        Settings.Instance.Language = language;
        GUISystem.Instance.Initialise();
        GUISystem.Instance.AddEntity<GUIEntityLoading>();
        var window = Scene.Canvas.Search("Loading")!;
        Assert.Equal(logo, window.Children.Single(child => child.Active && child.Name.StartsWith("Logo")).Name);
        Assert.Empty(Log.Problems);
    }

    [Theory]
    [InlineData(Language.English)]
    [InlineData(Language.ChineseSimplified)]
    [InlineData(Language.ChineseTraditional)]
    public void EveryTipHasRoom(Language language)
    {
        using var game = Game.Start();
        Settings.Instance.Language = language;
        GUISystem.Instance.Initialise();
        AssetBundleManager.Instance.Load(AssetBundleNames.Database);
        AssetBundleManager.Instance.Update(0);
        game.Until(() => { AssetBundleManager.Instance.Update(0); return TextDataManager.Instance.LoadFrom(AssetBundleNames.Database); });

        GUISystem.Instance.AddEntity<GUIEntityLoading>().ShowTooltip(true);
        var tip = Scene.Canvas.Search("Loading")!.Get<Text>("Tooltip/Text");
        for (uint kind = TextDefines.TEXT_TIP_BEGIN; kind <= TextDefines.TEXT_TIP_END; kind++)
        {
            tip.Content = Utility.GetText(kind);
            Assert.True(tip.Fits, tip.Content);
        }
    }
}
