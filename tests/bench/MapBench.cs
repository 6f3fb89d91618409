using System.Diagnostics;
using Vorrelund.Gallery;

namespace Vorrelund.Bench;

/// How long the largest map takes to load and to draw, from the battle's own camera, with 50 people in view.
public class MapBench : FrameBenchmark
{
    private static readonly (string Name, Vector3 At)[] sPlaces =
        [("town", new(14, 0, 74)), ("wood", new(196, 0, -150)), ("farm", new(2, 0, 312)), ("harbour", new(-8, 0, -418)), ("river", new(-46, 0, 122))];

    protected override void Run(Game game)
    {
        long start = Stopwatch.GetTimestamp();
        var scene = new Bundle("Data/vl_scene_ember").Get<Node>("VL_Scene_Ember");
        Tell("read");
        scene.Copy(Scene.World);
        Tell("brought into the world");
        var camera = new Node("Camera", Scene.World) { Rotation = Quaternion.FromAngles(45, 45, 0) }
            .Add(new Camera { FieldOfView = 10, Near = 90, Far = 420 }).Node;
        Frame();
        Tell("drawn", target: 3000);

        Bundle people = new("Data/unit"), things = new("Data/gallery"), sounds = new("Data/sound");
        var crowd = new Node("Crowd", Scene.World);
        for (int i = 0; i < 50; i++) _ = new Fighter(people, things, sounds, i, crowd);
        foreach (bool fine in new[] { false, true })
            foreach (var (name, at) in sPlaces)
            {
                (camera.Position, crowd.Position) = (at - camera.Forward * 220, at);
                Say($"{name}:");
                Measure(fine, target: fine ? double.NaN : 33);
            }

        void Tell(string what, double target = double.NaN) => Print("until the map is " + what, Stopwatch.GetElapsedTime(start).TotalMilliseconds, target);
    }
}
