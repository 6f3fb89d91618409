using Vorrelund.Server;
using static Vorrelund.BattleTutorial;

namespace Vorrelund.Tests;

/// <summary>A new player's first battle, played with keys and mouse.</summary>
public sealed class TutorialTests
{
    private sealed class Lesson : IDisposable
    {
        public Match Match { get; } = new(BattleMode.BM_TUTORIAL, seed: 1, pace: BattlePaceData.Normal);
        public Guest Guest => Match.Guest;
        public Step Step => ((BattleTutorial)Guest.Battle).GetStep();

        public void Dispose() => Match.Dispose();

        public T InGame<T>(Func<T> ask)
        {
            using (Guest.Visit.Enter()) return ask();
        }

        public bool IsTutored => InGame(() => LocalPlayer.Instance.GetPlayerInfo().mTutored);

        public void Continue(GUIEntityBattleTutorial.Panel panel)
        {
            var button = InGame(() => Scene.Canvas.Search("BattleTutorial")!.Get($"Panel{(int)panel}/Click"));
            Match.Until(() => button.ActiveInScene, $"{panel} offers its button", seconds: 10);
            Guest.Do(_ => Input.Click(button));
            Match.Wait(0.2f);
        }

        /// <summary>Walks to a goal, along the walking mesh.</summary>
        public void Walk(Vector3 goal, Func<bool> until)
        {
            List<Vector2> path = [];
            Match.Truth.Map.FindPath(Guest.Player.Ground, goal.Ground, Guest.Player.Radius + 1, path);
            Match.Script = () =>
            {
                var here = Guest.Unit.GetPosition().Ground;
                if (path.Count > 0 && path[0].To(here) < 1) path.RemoveAt(0);
                Guest.Walk((path.Count > 0 ? path[0] : goal.Ground) - here);
            };
            Match.Until(until, $"he gets to {goal} in {Step}", seconds: 20);
            Match.Script = () => { };
            Guest.Walk(default);
        }
    }

    [Fact]
    public void ItLeadsFromTheFirstStartToItsResult()
    {
        using var lesson = new Lesson();
        var (match, player) = (lesson.Match, lesson.Guest.Player);
        Assert.False(lesson.IsTutored);

        lesson.Continue(GUIEntityBattleTutorial.Panel.Welcome);
        lesson.Walk(LootPosition, until: () => lesson.Step >= Step.STEP_LOOT);
        lesson.Continue(GUIEntityBattleTutorial.Panel.LootEnd);
        Assert.IsType<ItemGun>(player.Operators.Armed);

        match.Wait(75);      // in the poison
        Assert.Equal(1, player.Health);
        lesson.Walk(SafePosition, until: () => lesson.Step == Step.STEP_SAFE_ZONE_END);
        lesson.Continue(GUIEntityBattleTutorial.Panel.SafeZoneEnd);

        match.Wait(15);      // under fire
        lesson.Guest.AssertHeard(NetMessage.MSG_BOT_SPAWN, NetMessage.MSG_BULLETS_FIRE);
        Assert.True(player.IsAlive);
        Assert.True(lesson.Guest.Battle.GetBots().Single().GetUnit()!.IsHierarchyVisible());
        match.Script = lesson.Guest.Autopilot();
        match.Until(() => lesson.Step == Step.STEP_CONGRATULATION, "he beats his enemy", seconds: 30);
        match.Wait(0.5f);
        match.Script = () => lesson.Guest.Walk(default);
        lesson.Continue(GUIEntityBattleTutorial.Panel.Congratulation);

        match.Until(() => lesson.InGame(() => GUISystem.Instance.GetEntity<GUIEntityBattleResult>() != null), "the result shows");
        Assert.True(lesson.IsTutored);
        Assert.Equal((1, 1u, (ushort)Step.STEP_END), (player.Score.Rank, player.Player.TutorialBattles, player.Player.TutorialStep));
        Assert.DoesNotContain(player.Player.Quests, quest => quest.Progress > 0);
    }

    [Fact]
    public void TheKeysWaitForContinueAndThenLeadIntoTheRing()
    {
        using var lesson = new Lesson();
        var (match, guest) = (lesson.Match, lesson.Guest);
        var start = guest.Unit.GetPosition();
        guest.Walk(Vector2.UnitX);
        match.Wait(4);
        Assert.Equal(start, guest.Unit.GetPosition());

        // Straight on, he would pass the ring by three steps.
        guest.Strike(Key.F);
        match.Until(() => lesson.Step == Step.STEP_LOOT_END, "he has the rifle and stands in the ring", seconds: 10);
    }

    [Fact]
    public void NoButtonOffersToLeaveItAndWhoseLineBreaksBeginsItAgain()
    {
        using var lesson = new Lesson();
        lesson.Guest.Do(_ => LocalController.OpenSetting());
        Assert.Equal((true, false), lesson.InGame(() => (Playing.Shows("BattleSetting/BG/Close"), Playing.Shows("BattleSetting/BG/QuitGame"))));
        lesson.Guest.Do(_ => ServerProxyManager.Instance.DisconnectWithBattleTcpServer());
        using (lesson.Guest.Visit.Enter()) lesson.Guest.Visit.Until(() => LocalPlayer.Instance.GetPlayerInfo().mTutored);
        lesson.Match.AtWorld(world => Assert.True(world.Mischief.MustLearn(lesson.Guest.Player.Player)));
    }

    [Theory]
    [InlineData("a<color=red>b</color>", "a|a<color=red></color>|a<color=red>b</color>|a<color=red>b</color>")]
    [InlineData("1<2", "1|1<|1<2")]
    [InlineData("a<", "a|a<")]
    public void TextsAreTypedWithWholeTags(string text, string steps)
        => Assert.Equal(steps, string.Join('|', GUIEntityBattleTutorial.GetTypingSteps(text)));
}
