/*
 * Checks the life of nodes and components: when hooks run, what copying, moving and destroying do,
 * and how places, preferences and faults are handled. Each test that needs a game starts its own
 * and steps it by hand with Frames. The small components Counter, Broken and Mover count hook
 * calls, throw, or move their own branch, so that the effect on the rest of the tree can be read
 * afterwards.
 */
namespace Vorrelund.Tests;

public class NodeTests
{
    private class Counter : Component
    {
        public int Added, Updates, Stopped;
        public Node? Friend;
        protected override void OnAdded() => Added++;
        protected override void Update(float dt) => Updates++;
        protected override void OnStopped() => Stopped++;
    }

    [Fact]
    public void ALongFrameCountsWholeOnlyInRealTime()
    {
        using var game = Game.Start();
        game.StepCapped(1.5f);
        // Game time takes at most a tenth of a second from one step, while real time takes all of
        // it.
        Assert.Equal((0.1, 1.5), (Math.Round(Game.Time, 3), Game.RealTime));
    }

    [Fact]
    public void ATemplateSleepsUntilItsCopyIsInTheScene()
    {
        using var game = Game.Start();
        var template = new Node("House", null);
        var door = new Node("Door", template);
        template.Add(new Counter { Friend = door });
        game.Frames(1);
        // A node without a parent is outside the scene, so not even OnAdded has run.
        Assert.Equal(0, template.Get<Counter>().Added);

        var copy = template.Copy(Scene.World);
        game.Frames(2);
        var counter = copy.Get<Counter>();
        Assert.Equal((1, 2), (counter.Added, counter.Updates));
        // A reference to a node inside the template must point to the matching node of the copy,
        // or all copies would share the template's door.
        Assert.Same(copy.Get("Door"), counter.Friend);

        copy.Active = false;
        game.Frames(1);
        Assert.Equal((2, 1), (counter.Updates, counter.Stopped));
        Assert.Empty(Log.Problems);
    }

    [Fact]
    public void WhatIsDestroyedIsGoneAtOnceAndHarmless()
    {
        using var game = Game.Start();
        var row = new Node("Row", Scene.Canvas);
        var counter = row.Add(new Counter());
        // Turns false only if Steps goes on past its first yield, which it must not do once its
        // node is destroyed.
        bool ended = true;
        row.Run(Steps());
        row.Destroy();
        row.Name = "still readable";
        row.Size = new Vector2(5);
        game.Frames(2);

        Assert.Null(Scene.Canvas.Find("Row"));
        Assert.Equal((0, 1), (counter.Updates, counter.Stopped));
        Assert.True(ended);

        IEnumerable<float> Steps()
        {
            yield return 0;
            ended = false;
        }
    }

    [Fact]
    public void AHookThatThrowsStopsNothingElse()
    {
        using var game = Game.Start();
        new Node("Broken", Scene.World).Add(new Broken());
        var after = new Node("After", Scene.World).Add(new Counter());
        game.Frames(3);
        // Broken stands before After, so an exception that escaped would cost After its updates.
        // Three frames also leave one entry in the log, not three.
        Assert.Equal(3, after.Updates);
        Assert.Single(Log.Problems);
    }

    private class Broken : Component
    {
        protected override void Update(float dt) => throw new InvalidOperationException("broken");
    }

    [Fact]
    public void EachFaultIsToldOnce()
    {
        using var game = Game.Start();
        Scene.World.Run(First());
        Scene.World.Run(Second());
        // Run goes to the first yield at once, so no frame is needed. Both faults are of the same
        // kind and differ only in their place, and each must still be logged.
        Assert.Equal(2, Log.Problems.Count);

        static IEnumerable<float> First()
        {
            Node? nothing = null;
            yield return nothing!.X;
        }
        static IEnumerable<float> Second()
        {
            Node? nothing = null;
            yield return nothing!.Y;
        }
    }

    private class Mover : Component
    {
        public Node? mNext;
        /// <summary>
        /// Moves the parent of its own node, so the branch being updated leaves the list of
        /// children it was reached through.
        /// </summary>
        protected override void Update(float dt) => Node.Parent!.Parent = mNext;
    }

    [Fact]
    public void WhatMovesToAnotherPlaceWhileItIsUpdatedGoesOn()
    {
        using var game = Game.Start();
        var from = new Node("From", Scene.World);
        var to = new Node("To", Scene.World);
        var hand = new Node("Hand", new Node("Unit", from));
        hand.Add(new Mover { mNext = to });
        var counter = hand.Add(new Counter());
        game.Frames(3);
        Assert.Equal("To", hand.Parent!.Parent!.Name);
        // The branch may be met again under To in the frame of the move, hence 4, but it must not
        // miss a frame.
        Assert.InRange(counter.Updates, 3, 4);
    }

    [Fact]
    public void WhatWasDestroyedStillTellsItsLastPlace()
    {
        using var game = Game.Start();
        var car = new Node("Car", Scene.World) { Position = new Vector3(10, 0, 0) };
        var wheel = new Node("Wheel", car) { LocalPosition = new Vector3(0, 0, 2) };
        wheel.Destroy();
        // The place was not asked for before the wheel was destroyed, so it must still be found
        // afterwards, parent included.
        Assert.Equal(new Vector3(10, 0, 2), wheel.Position);
    }

    [Fact]
    public void ASizeThatIsNoNumberIsForgottenWithTheNextOne()
    {
        using var game = Game.Start();
        var window = new Node("Window", Scene.Canvas) { Width = float.NaN };
        window.Width = 100;
        // Any sum with NaN stays NaN, so the new width must not be reached by adding a difference
        // to the old one.
        Assert.Equal(100, window.Width);
    }

    [Fact]
    public void AFolderThatWasGivenOutlivesTheGame()
    {
        var folder = Path.Combine(Path.GetTempPath(), Guid.NewGuid().ToString("N"));
        using (Game.Start(folder)) Preferences.Save();
        Assert.True(Directory.Exists(folder));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void PreferencesThatCannotBeReadAreUnset()
    {
        using var game = Game.Start();
        Preferences.Set("Volume", 5);
        Preferences.Save();
        // Holds the file open without sharing, so the second game in the same folder cannot read
        // the stored 5 and answers with the default 7.
        using var locked = File.Open(Path.Combine(Game.Folder, "preferences.txt"), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        using var second = Game.Start(Game.Folder);
        Assert.Equal(7, Preferences.Get("Volume", 7));
        Assert.Single(Log.Problems);
    }

    [Fact]
    public void PlacesFollowTheirParents()
    {
        using var game = Game.Start();
        var car = new Node("Car", Scene.World) { Position = new Vector3(10, 0, 0), Rotation = Quaternion.FromAngles(0, 90, 0) };
        var wheel = new Node("Wheel", car) { LocalPosition = new Vector3(0, 0, 2) };
        // Turned by 90 degrees about y, the car's z points along the world's x: 10 + 2 = 12.
        Near(new Vector3(12, 0, 0), wheel.Position);

        car.Position = new Vector3(0, 0, 5);
        Near(new Vector3(2, 0, 5), wheel.Position);
        wheel.AttachInPlace(Scene.World);
        // AttachInPlace keeps the place in the world and recalculates the local one, unlike
        // setting Parent.
        Near(new Vector3(2, 0, 5), wheel.LocalPosition);
        Near(new Vector3(1, 0, 0), wheel.Forward);

        static void Near(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"{actual} is not {expected}");
    }

    /// <summary>
    /// Looking straight down, y and z turn about the same axis and cannot be told apart; the whole
    /// turn is expected in y. The 225 must not come back as -135.
    /// </summary>
    [Theory]
    [InlineData(0, 90, 0)]
    [InlineData(45, 225, 0)]
    [InlineData(10, 20, 30)]
    [InlineData(90, 40, 0)]
    public void AnglesComeBack(float x, float y, float z)
    {
        var back = Quaternion.FromAngles(x, y, z).Angles;
        Assert.True(Vector3.Distance(new Vector3(x, y, z), back) < 0.05f, back.ToString());
    }
}
