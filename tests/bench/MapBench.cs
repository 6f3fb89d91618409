using System.Diagnostics;
using Raylib_cs;

namespace Vorrelund.Bench;

/// How long the largest map takes to load and to draw, from the battle's own camera.
public unsafe class MapBench : Benchmark
{
    private static readonly (string Name, Vector3 At)[] sPlaces =
        [("town", new(14, 0, 74)), ("wood", new(196, 0, -150)), ("farm", new(2, 0, 312)), ("harbour", new(-8, 0, -418)), ("river", new(-46, 0, 122))];

    public override void Run()
    {
        using var game = Game.Start(new Entry());
        using var window = Window.Open("Bench", 1280, 720);
        if (window == null) return;
        Raylib.SetTargetFPS(0);

        long start = Stopwatch.GetTimestamp();
        var scene = new Bundle("Data/vl_scene_ember").Get<Node>("VL_Scene_Ember");
        Tell("read");
        scene.Copy(Scene.World);
        Tell("brought into the world");
        var camera = new Node("Camera", Scene.World) { Rotation = Quaternion.FromAngles(45, 45, 0) }
            .Add(new Camera { FieldOfView = 10, Near = 90, Far = 420 }).Node;
        Frame();
        Tell("drawn", target: 3000);

        foreach (bool fine in new[] { false, true })
            foreach (var (name, at) in sPlaces)
            {
                Game.FinePicture = fine;
                camera.Position = at - camera.Forward * 220;
                for (int i = 0; i < 20; i++) Frame();       // until the coarse models are made
                Print($"a frame of the {name}, {(fine ? "full quality" : "bold level")}", Median(Frame, 21, 3), fine ? double.NaN : 33);
            }

        void Tell(string what, double target = double.NaN) => Print("until the map is " + what, Stopwatch.GetElapsedTime(start).TotalMilliseconds, target);

        void Frame()
        {
            game.Frames(1);
            window.Draw();
            Gl.Finish();
        }
    }

    private class Entry : Component;
}
