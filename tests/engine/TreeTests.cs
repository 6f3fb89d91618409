/*
 * Shakes a node tree at random and checks after each frame that its state still agrees. Monkeys
 * are components that play a trick on some node whenever they are added, updated or stopped, so
 * that changes strike while the tree is in the middle of another. They share one list of nodes,
 * and seeded dice make a failing seed repeatable. Check then walks down from Scene.World and
 * compares every node it reaches with what its ancestors demand.
 */
namespace Vorrelund.Tests;

/// <summary>Hooks may turn the tree upside down while it wakes, rests, ends and is updated. By dice, and always the same ones.</summary>
public class TreeTests
{
    private sealed class Monkey(Random dice, List<Node> nodes) : Component
    {
        public bool Started { get; private set; }

        protected override void OnAdded() => Play();
        protected override void Update(float dt) => Play();

        internal override void OnStarted()
        {
            // Starting and stopping must alternate; a second start without a stop between them
            // fails here.
            Assert.False(Started);
            Started = true;
        }

        protected override void OnStopped()
        {
            Assert.True(Started);
            Started = false;
            Play();
        }

        public void Play()
        {
            // A trick can set off hooks that play again. The pause on one throw in three and the
            // limit of 200 nodes keep this bounded.
            if (dice.Next(3) == 0 || nodes.Count == 200) return;
            Node node = Any(), other = Any();
            Action[] tricks =
            [
                node.Destroy,
                () => node.Parent = null,
                () => node.Parent = other,
                () => node.Active = !node.Active,
                () => node.Find<Monkey>()?.Enabled = dice.Next(2) == 0,
                () => node.Index = 1,
                () => nodes.Add(new Node("Leaf", other)),
                () => nodes[^1].Add(new Monkey(dice, nodes)),
            ];
            try { tricks[dice.Next(tricks.Length)](); }
            catch (InvalidOperationException error) when (error.Message.EndsWith("cannot hang below itself")) { }

            // Destroyed nodes stay in the list, so tricks strike them too.
            Node Any() => nodes[dice.Next(nodes.Count)];
        }
    }

    [Fact]
    public void WhateverHooksDoTheTreeStaysWhole()
    {
        for (int seed = 0; seed < 300; seed++)
        {
            using var game = Game.Start();
            var nodes = new List<Node>();
            var monkey = new Monkey(new Random(seed), nodes);
            for (int i = 0; i < 5; i++)
            {
                nodes.Add(new Node("Branch", Scene.World));
                // nodes[i] need not be the branch just added, since monkeys play as soon as they
                // are added and may have appended leaves.
                nodes[i].Add(i == 0 ? monkey : new Monkey(new Random(seed + i), nodes));
            }
            for (int frame = 0; frame < 10; frame++)
            {
                game.Frames(1);
                monkey.Play();
                Check(Scene.World, isAwake: true);
                foreach (var node in nodes.Where(node => node.Destroyed)) Assert.False(node.ActiveInScene);
            }
            Assert.Empty(Log.Problems);
        }
    }

    private static void Check(Node node, bool isAwake)
    {
        // A node is awake only if it and all its ancestors are active.
        isAwake &= node.Active;
        Assert.Equal((isAwake, false), (node.ActiveInScene, node.Destroyed));
        if (node.Find<Monkey>() is { } component)
            Assert.Equal(isAwake && component.Enabled, component.Started);
        foreach (var child in node.Children) Check(child, isAwake);
    }
}
