namespace Vorrelund.Bench;

/// <summary>10,000 nodes with 2,000 components that work in every frame.</summary>
public class TreeBench : Benchmark
{
    public override void Run()
    {
        using var game = Game.Start();
        Node branch = Scene.World;
        for (int i = 0; i < 10_000; i++)
        {
            if (i % 20 == 0) branch = new Node("Branch", Scene.World);
            var node = new Node("Leaf", branch);
            if (i % 5 == 0) node.Add(new Turning());
        }
        Print("a frame of 10,000 nodes with 2,000 components", Median(() => game.Frames(1)), 1);
    }

    private class Turning : Component
    {
        private float mAngle;
        protected override void Update(float dt) => mAngle += dt;
    }
}
