/*
 * Loads the largest map, prints how long it takes until it is read, placed and drawn, and then
 * measures frames at five places, the last one a second time with poison fog. The times from Tell
 * all count from the same start, so each includes the steps before it. Look moves the one camera
 * and measures both qualities.
 */
using System.Diagnostics;

namespace Vorrelund.Bench;

/// <summary>How long the largest map takes to load and to draw, from the battle's own camera.</summary>
public class MapBench : FrameBenchmark
{
    private static readonly (string Name, Vector3 At)[] sPositions =
        [("the town", new(14, 0, 74)), ("a wood", new(196, 0, -150)), ("a farm", new(2, 0, 312)), ("a wheat field", new(140, 0, 270)),
            ("the harbour", new(-8, 0, -418))];

    protected override void Run(Game game)
    {
        long start = Stopwatch.GetTimestamp();
        var scene = new Bundle("Data/vl_scene_ember").Take<Node>("VL_Scene_Ember");
        Tell("read");
        scene.Parent = Scene.World;
        Tell("brought into the world");
        var camera = new Node("Camera", Scene.World) { Rotation = Quaternion.FromAngles(45, 45, 0) }
            .Add(new Camera { FieldOfView = 10, Near = 90, Far = 420 }).Node;
        Frame();
        Tell("drawn", target: 3000);

        foreach (var (name, at) in sPositions) Look(name, at);

        // All that is in the picture lies outside the zone, which is 200 wide.
        var poison = new Bundle("Data/effect").Get<Node>("VL_Effect_Poison_Fog").Copy(Scene.World);
        // The centre is 150 away and the radius 100, so the fog begins 50 units from the place
        // looked at.
        poison.Position = sPositions[^1].At + new Vector3(150, 0, 0);
        foreach (var mesh in poison.All<Mesh>()) mesh.Set("_Radius", 100);
        Look(sPositions[^1].Name + ", poisoned", sPositions[^1].At);

        void Look(string name, Vector3 at)
        {
            // Moved back along its own view, the camera has the place in the middle of the
            // picture, at a distance between Near and Far.
            camera.Position = at - camera.Forward * 220;
            Say(name);
            Measure(fine: false, target: 33);
            Measure(fine: true);
        }

        void Tell(string what, double target = double.NaN)
            => Print($"until the map is {what}", Stopwatch.GetElapsedTime(start).TotalMilliseconds, target);
    }
}
