using System.Numerics;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vorrelund.Engine;

/// <summary>
/// Compiles code and shaders while the player waits anyway. Otherwise that happens when they are first needed, and that frame stands still.
/// </summary>
public static class Warmup
{
    private const BindingFlags Declared =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    private const uint OneLightLayer = 1u << 30, TwoLightsLayer = 1u << 31;

    // Compiled code belongs to the process, not to one game.
    private static Task? sCompiling;

    public static bool IsCompiling => sCompiling is { IsCompleted: false };

    /// <summary>
    /// Compiles the engine's code and the game's, in the background and only once. Without a window nobody would see a frame stand still.
    /// </summary>
    public static void CompileCode(Assembly game)
    {
        if (!Gl.IsLoaded || IsCompiling) return;
        // Bodies fall each time, not only once: after a pause the runtime recompiles the physics library.
        Assembly[] assemblies = sCompiling == null ? [typeof(Warmup).Assembly, game] : [];
        sCompiling = Task.WhenAll([Task.Run(DropBodies), .. assemblies.Select(assembly => Task.Run(() => Compile(assembly)))])
            .ContinueWith(all => Log.Error($"Compiling ahead failed: {all.Exception}"), TaskContinuationOptions.OnlyOnFaulted);
    }

    private static void Compile(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes().Where(type => !type.ContainsGenericParameters && !type.IsSubclassOf(typeof(Delegate))))
            foreach (var method in type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared)))
                if (!method.ContainsGenericParameters && method.GetMethodBody() != null) RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }

    /// <summary>Lets two bodies drop: most of the physics library is generic, so only running it compiles it.</summary>
    private static void DropBodies()
    {
        using var game = Game.Start();
        Physics.Blocks(uint.MaxValue, uint.MaxValue);
        new Node("Ground", Scene.World).Add(Collider.Box(new Vector3(10, 1, 10)));
        foreach (var (height, collider) in new[] { (2, Collider.Box(Vector3.One)), (4, Collider.Capsule(0.3f, 1)) })
        {
            var node = new Node("Body", Scene.World) { Position = new Vector3(0, height, 0) };
            node.Add(collider);
            node.Add(new Body()).Blast(Vector3.Zero, 10, 10);
        }
        game.Frames(50, 0.1f);
    }

    /// <summary>
    /// A triangle in every material, rigid and skinned, opaque and fading: to be drawn once behind a loading screen, and destroyed.
    /// </summary>
    public static Node? ShowAllMaterials()
    {
        if (!Gl.IsLoaded || Game.Current.Single<Scenery>().Cameras.Find(camera => camera.Target == null) is not { } camera) return null;
        Window.DrawUnseen();
        var samples = new Node("Warmup", camera.Node) { LocalPosition = new Vector3(0, 0, camera.Near + 1) };
        MeshData stiff = Triangle(null), skinned = Triangle(new Rig([], [], []));
        foreach (var surface in Surface.All)
        {
            if (surface.Last) continue;      // ground and water are in the first picture of a map that has them
            foreach (float opacity in surface.Blended ? [1] : new[] { 1, 0.5f })
                foreach (var data in surface.Name is "Solid" or "Dissolve" ? [stiff, skinned] : new[] { stiff })
                    new Node(surface.Name, samples) { Opacity = opacity }.Add(new Mesh { Data = data, Material = surface.Name });
        }

        // Models in windows are drawn into textures, by lights of their own: with one light, and with more, that takes further shaders.
        foreach (var (layer, lights) in new[] { (OneLightLayer, 1), (TwoLightsLayer, 2) })
        {
            camera.Layers &= ~layer;
            foreach (var light in Game.Current.Single<Scenery>().Lights) light.Layers &= ~layer;
            var studio = new Node("Studio", samples) { LocalPosition = new Vector3(0, 0, -1) };
            studio.Add(new Camera { Target = new Texture(16, 16), Layers = layer, Far = 5 });
            for (int i = 0; i < lights; i++) new Node("Lamp", studio).Add(new Light { Layers = layer, Shadow = 1 });
            foreach (var (material, data) in new[] { ("Solid", stiff), ("Solid", skinned), ("Shadow", stiff) })
                new Node(material, samples) { Layer = layer }.Add(new Mesh { Data = data, Material = material });
        }
        return samples;
    }

    private static MeshData Triangle(Rig? rig) => new()
    {
        Positions = [Vector3.Zero, Vector3.UnitY / 100, Vector3.UnitX / 100],
        Normals = [-Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ],
        Colors = [Vector4.One, Vector4.One, Vector4.One],
        Triangles = [0, 1, 2],
        Rig = rig,
        Bounds = new Box(new Vector3(-2), new Vector3(2)),       // larger than it is, or it would be left out as too small
    };
}
