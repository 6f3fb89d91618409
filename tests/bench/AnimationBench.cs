namespace Vorrelund.Bench;

/// <summary>A hundred people who run and shoot: two clips that change into one another, and the arms over them.</summary>
public class AnimationBench : Benchmark
{
    private const int People = 100;

    public override void Run()
    {
        using var game = Game.Start();
        var unit = new Bundle("Data/unit");
        var person = unit.Get<Node>("Ranger");
        var graph = unit.Get<AnimationGraph>("unit");
        var figures = new Animator[People];
        double copying = Median(() => person.Copy(Scene.World).Destroy(), 101);
        for (int i = 0; i < People; i++)
        {
            figures[i] = person.Copy(Scene.World).Get<Animator>();
            figures[i].Graph = graph;
            figures[i].Set("Combat", true);
            figures[i].Set("Weapon", 2);
        }
        game.Frames(60);

        var poses = game.Single<Poses>();
        int frame = 0;
        double changing = Median(() =>
        {
            // A change takes 0.12 s, so half of the frames hold one.
            if (frame++ % 14 == 0)
                foreach (var figure in figures) figure.Set("Run", frame % 28 < 14);
            if (frame % 10 == 0)
                foreach (var figure in figures) figure.Trigger("Fire");
            poses.Step(1 / 60f);
        }, runs: 1001, warmUp: 2000);       // long enough for the compiler's second pass
        var meshes = figures.SelectMany(figure => figure.Node.All<Mesh>()).ToArray();
        var bones = new Matrix4x4[256];
        double bending = Median(() =>
        {
            poses.Step(1 / 60f);
            foreach (var mesh in meshes) mesh.Skin(bones);
        });

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) poses.Step(1 / 60f);
        long allocated = (GC.GetAllocatedBytesForCurrentThread() - before) / 100;

        Print($"poses of {People} people: two clips and the arms", changing, 0.4);
        Print($"with the bones of their {meshes.Length} meshes for the GPU", bending, 0.8);
        Print("one copy of a person", copying);
        Console.WriteLine($"  allocated in a frame: {allocated} bytes (target 0)");
    }
}
