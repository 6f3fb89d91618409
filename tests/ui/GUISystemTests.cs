namespace Vorrelund.Tests;

public class GUISystemTests
{
    private static readonly ThreadLocal<List<string>> sDone = new(() => []);
    private static List<string> Done => sDone.Value!;

    private class Talker : GUIEntity
    {
        public override void Initialise() => Done.Add($"initialise, listed: {IsListed}");
        public override void Destroy() => Done.Add($"destroy, listed: {IsListed}");
        public override void Update(float deltaTime) => Done.Add("update");
        private bool IsListed => GUISystem.Instance.GetEntity<Talker>() != null;
    }

    private class Question : Talker, GUIEntity.IModal;

    private static Game Start()
    {
        var game = Game.Start();
        Done.Clear();
        GUISystem.Instance.Initialise();
        GUISystem.Instance.EntityAdded += entity => Done.Add($"added {entity.GetType().Name}");
        GUISystem.Instance.EntityRemoved += entity => Done.Add($"removed {entity.GetType().Name}");
        return game;
    }

    private class Faulty : GUIEntity
    {
        public override void HandleAccountEvent(AccountEvent accountEvent) => throw new InvalidOperationException("in the news");
        public override void Update(float deltaTime) => throw new InvalidOperationException("in a frame");
    }

    private class Counting : GUIEntity
    {
        public int News, Frames;
        public override void HandleAccountEvent(AccountEvent accountEvent) => News++;
        public override void Update(float deltaTime) => Frames++;
    }

    [Fact]
    public void AFaultStaysInItsWindow()
    {
        using var lobby = new Lobby();
        GUISystem.Instance.AddEntity<Faulty>();
        var later = GUISystem.Instance.AddEntity<Counting>();
        for (int i = 0; i < 3; i++) lobby.Hear(NetMessage.MSG_MONEY_MODIFY, (ushort)CurrencyType.CRT_SILVER, 5L);

        Assert.True(later.News >= 3 && later.Frames == 6);
        Assert.IsType<StageHall>(StageManager.Instance.GetCurrentStage());
        Assert.Collection(Log.Problems,
            problem => Assert.Matches("Faulty failed: .*in the news", problem), problem => Assert.Matches("Faulty failed: .*in a frame", problem));
    }

    [Fact]
    public void AWindowIsOpenBeforeItIsBuiltAndUntilItWasTornDown()
    {
        using var game = Start();
        var window = GUISystem.Instance.AddEntity<Talker>();
        GUISystem.Instance.Update(0.1f);
        GUISystem.Instance.RemoveEntity(window);
        Assert.Equal(["initialise, listed: True", "added Talker", "update", "destroy, listed: True", "removed Talker"], Done);
    }

    [Fact]
    public void ATypeIsClosedNewestFirstWithAllThatDeriveFromIt()
    {
        using var game = Start();
        var oldest = GUISystem.Instance.AddEntity<Talker>();
        GUISystem.Instance.AddEntity<Question>();
        Assert.Same(oldest, GUISystem.Instance.OpenEntity<Talker>());
        Assert.True(GUISystem.Instance.HasModalEntity());
        Done.Clear();

        GUISystem.Instance.RemoveEntity<Talker>();
        Assert.Equal(["destroy, listed: True", "removed Question", "destroy, listed: False", "removed Talker"], Done);
        Assert.False(GUISystem.Instance.HasModalEntity());
        Assert.NotNull(GUISystem.Instance.ToggleEntity<Talker>());
        Assert.Null(GUISystem.Instance.ToggleEntity<Talker>());
    }

    private class Opener : GUIEntity
    {
        public override void Update(float deltaTime)
        {
            GUISystem.Instance.RemoveEntity<Question>();
            GUISystem.Instance.OpenEntity<Talker>();
        }
    }

    [Fact]
    public void WindowsMayOpenAndCloseOneAnotherDuringAFrame()
    {
        using var game = Start();
        GUISystem.Instance.AddEntity<Opener>();
        GUISystem.Instance.AddEntity<Question>();
        GUISystem.Instance.Update(0.1f);
        Assert.DoesNotContain("update", Done);

        GUISystem.Instance.Update(0.1f);
        Assert.Single(Done, "update");
    }

    private class Broken : GUIEntity
    {
        public override void Initialise() => throw new InvalidOperationException("broken");
        public override void Update(float deltaTime) => Done.Add("update of a broken window");
    }

    [Fact]
    public void AWindowThatCannotBeBuiltDoesNotStay()
    {
        using var game = Start();
        Assert.Throws<InvalidOperationException>(() => GUISystem.Instance.AddEntity<Broken>());
        GUISystem.Instance.Update(0.1f);
        Assert.Empty(Done);
    }
}
