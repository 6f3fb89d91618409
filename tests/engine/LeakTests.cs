/*
 * Checks that destroyed nodes can be collected and that unused graphics resources are deleted at
 * the right moment. Both tests create their objects in methods that are not inlined, so that no
 * local variable of the test keeps them alive when the collector runs.
 */
using System.Runtime.CompilerServices;

namespace Vorrelund.Tests;

public class LeakTests
{
    /// <summary>Every component of the engine, by its class.</summary>
    public static TheoryData<string> Parts
        => [.. typeof(Component).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract)
            .Select(type => type.Name)];

    /// <summary>Nothing may pile up, also in a game that nobody draws, such as a minimised one: it may lie there all night.</summary>
    [Theory]
    [MemberData(nameof(Parts))]
    public void TheGameForgetsWhatWasDestroyed(string part)
    {
        using var game = Game.Start();
        var destroyed = Enumerable.Range(0, 20).Select(_ => Destroyed(game, part)).ToArray();
        game.Frames(2);
        GC.Collect();
        // Twenty nodes are made so that a real leak, which grows with the number, stands apart
        // from one or two that are merely remembered.
        Assert.InRange(destroyed.Count(node => node.IsAlive), 0, 2);        // some system remembers the last one
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference Destroyed(Game game, string part)
    {
        var node = new Node("Thing", Scene.World);
        node.Add(Make(part));
        var widget = new Node("Widget", node);
        widget.BecomeWidget();
        // Taking the widget out and putting it back also exercises the bookkeeping for a change of
        // parent, before the frames run.
        widget.Parent = null;
        widget.Parent = node;
        game.Frames(2, 0.02f);
        node.Destroy();
        return new WeakReference(node);
    }

    [Fact]
    public void WhatNobodyUsesLeavesTheGraphicsCardInTheNextFrame()
    {
        using var game = Game.Start();
        int deleted = 0;
        Use();
        GC.Collect();
        GC.WaitForPendingFinalizers();
        // Collection alone must not run the delete action; it waits until Clear is called.
        Assert.Equal(0, deleted);
        game.Single<GpuGarbage>().Clear();
        Assert.Equal(1, deleted);

        [MethodImpl(MethodImplOptions.NoInlining)]
        void Use() => _ = new GpuResource(1, () => deleted++);
    }

    /// <summary>
    /// A component that needs constructor arguments or data must get a case of its own here. The
    /// others need a constructor without parameters, public or not, and must stand directly in
    /// Vorrelund.Engine, or the lookup finds no type and the test throws.
    /// </summary>
    private static Component Make(string part) => part switch
    {
        nameof(Bones) => new Bones([]),
        nameof(Mesh) => new Mesh { Data = new MeshData { Positions = [default], Normals = [default], Colors = [default], Triangles = [] } },
        _ => (Component)Activator.CreateInstance(typeof(Component).Assembly.GetType("Vorrelund.Engine." + part)!, nonPublic: true)!,
    };
}
