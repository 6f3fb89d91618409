using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>What templates say about things in the world.</summary>
internal static class WorldAttributes
{
    public static readonly Vocabulary Words = new()
    {
        { "camera", () => new Camera() },
        { "fov", (Camera camera, TemplateValue value) => camera.FieldOfView = value.Number },
        { "near", (Camera camera, TemplateValue value) => camera.Near = value.Number },
        { "far", (Camera camera, TemplateValue value) => camera.Far = value.Number },
        { "order", (Camera camera, TemplateValue value) => camera.Order = value.Whole },
        { "background", (Camera camera, TemplateValue value) => camera.Background = value.Color },
        { "layers", (Camera camera, TemplateValue value) => camera.Layers = Layers(value) },

        // Without a reach it is a sun that shines along its node's Forward.
        { "light", () => new Light() },
        { "color", (Light light, TemplateValue value) => light.Color = value.Color },
        { "brightness", (Light light, TemplateValue value) => light.Brightness = value.Number },
        { "reach", (Light light, TemplateValue value) => light.Reach = value.Number },
        { "flicker", (Light light, TemplateValue value) => light.Flicker = value.Number },
        { "shadow", (Light light, TemplateValue value) => light.Shadow = value.Number },
        { "layers", (Light light, TemplateValue value) => light.Layers = Layers(value) },

        // Colours of the sky are light: three numbers, or one for grey. The glow lies along the node's Forward.
        { "day", () => new Sky() },
        { "dusk", Sky.Dusk },
        { "studio", Sky.Studio },
        { "glow", (Sky sky, TemplateValue value) => sky.Glow = value.Vector },
        { "above", (Sky sky, TemplateValue value) => sky.Above = value.Vector },
        { "below", (Sky sky, TemplateValue value) => sky.Below = value.Vector },
        { "rim", (Sky sky, TemplateValue value) => sky.Rim = value.Vector },
        { "featured", (Sky sky, TemplateValue value) => sky.Featured = Layers(value) },
        { "spotlight", (Sky sky, TemplateValue value) => sky.Spotlight = value.Vector },
        { "halo", (Sky sky, TemplateValue value) => sky.Halo = value.Vector },
        { "fog", (Sky sky, TemplateValue value) => sky.Fog = value.Number },
        { "ground", (Sky sky, TemplateValue value) => sky.Ground = value.Number },
        { "clouds", (Sky sky, TemplateValue value) => sky.Clouds = value.Number },
        { "exposure", (Sky sky, TemplateValue value) => sky.Exposure = value.Number },

        // Pairs are the least and the most, or the value at the start and at the end.
        { "smoke", () => new Particles { Style = ParticleStyle.Smoke } },
        { "fire", () => new Particles { Style = ParticleStyle.Fire } },
        { "sparks", () => new Particles { Style = ParticleStyle.Sparks } },
        { "dust", () => new Particles { Style = ParticleStyle.Dust } },
        { "flash", () => new Particles { Style = ParticleStyle.Flash } },
        { "mark", () => new Particles { Style = ParticleStyle.Mark } },
        { "playing", (Particles particles, TemplateValue value) => particles.Playing = value.Yes },
        { "attached", (Particles particles, TemplateValue value) => particles.Attached = value.Yes },
        { "shape", (Particles particles, TemplateValue value) => particles.Style.Shape = value.One<SpriteShape>() },
        { "rate", (Particles particles, TemplateValue value) => particles.Style.Rate = value.Number },
        { "burst", (Particles particles, TemplateValue value) => particles.Style.Burst = value.Whole },
        { "life", (Particles particles, TemplateValue value) => particles.Style.Life = value.Pair },
        { "during", (Particles particles, TemplateValue value) => particles.Style.During = value.Pair },
        { "grow", (Particles particles, TemplateValue value) => particles.Style.Grow = value.Pair },
        { "from", (Particles particles, TemplateValue value) => particles.Style.From = value.Color },
        { "to", (Particles particles, TemplateValue value) => particles.Style.To = value.Color },
        { "shine", (Particles particles, TemplateValue value) => particles.Style.Shine = Shine(value) },
        { "around", (Particles particles, TemplateValue value) => particles.Style.Around = value.Number },
        { "over", (Particles particles, TemplateValue value) => particles.Style.Over = value.Number },
        { "nearer", (Particles particles, TemplateValue value) => particles.Style.Nearer = value.Number },
        { "speed", (Particles particles, TemplateValue value) => particles.Style.Speed = value.Pair },
        { "spread", (Particles particles, TemplateValue value) => particles.Style.Spread = value.Number },
        { "rise", (Particles particles, TemplateValue value) => particles.Style.Rise = value.Number },
        { "weight", (Particles particles, TemplateValue value) => particles.Style.Weight = value.Number },
        { "drag", (Particles particles, TemplateValue value) => particles.Style.Drag = value.Number },
        { "spin", (Particles particles, TemplateValue value) => particles.Style.Spin = value.Number },
        { "streak", (Particles particles, TemplateValue value) => particles.Style.Streak = value.Number },

        { "trail", () => new Trail() },
        { "lasts", (Trail trail, TemplateValue value) => trail.Lasts = value.Number },
        { "width", (Trail trail, TemplateValue value) => trail.Width = value.Pair },
        { "shine", (Trail trail, TemplateValue value) => trail.Shine = Shine(value) },

        { "line", () => new Line() },
        { "width", (Line line, TemplateValue value) => line.Width = value.Number },
        { "tapered", (Line line, TemplateValue value) => line.Tapered = value.Yes },
        { "points", (Line line, TemplateValue value) => line.Points = Points(value) },

        // All meshes of a model.
        { "tint", (Node node, TemplateValue value) => Array.ForEach(node.All<Mesh>(), mesh => mesh.Color = value.Color) },

        // What a mesh wears.
        { "picture", (Mesh mesh, TemplateValue value) => (mesh.Texture = value.Texture).PrepareForMesh() },

        // What a figure does from the start.
        { "clip", (Animator figure, TemplateValue value) => figure.Clip = value.Text },

        // A collider, by its size and, if it stands beside its node, its center: box="4 3 0.2 0 1.5 0", capsule="0.4 1.8" (radius, height).
        { "box", (Node node, TemplateValue value) => node.Add(ReadBox(value.Numbers)) },
        { "capsule", (Node node, TemplateValue value) => node.Add(ReadCapsule(value.Numbers)) },
    };

    private static float Shine(TemplateValue value) => value.Text == "flat" ? Sprites.Flat : value.Number;

    /// <summary>The numbers of the layers, as in layer="3".</summary>
    private static uint Layers(TemplateValue value) => value.Numbers.Aggregate(0u, (layers, layer) => layers | 1u << (int)layer);

    private static Vector3[] Points(TemplateValue value)
    {
        var numbers = value.Numbers;
        if (numbers.Length % 3 != 0) throw new FormatException("each point has three numbers");
        return [.. numbers.Chunk(3).Select(point => new Vector3(point))];
    }

    private static Collider ReadBox(float[] numbers) => numbers switch
    {
        [var x, var y, var z] => Collider.Box(new Vector3(x, y, z)),
        [var x, var y, var z, ..] and { Length: 6 } => Collider.Box(new Vector3(x, y, z), new Vector3(numbers.AsSpan(3))),
        _ => throw new FormatException("a box has three numbers for its size, and three more if it has a center of its own"),
    };

    private static Collider ReadCapsule(float[] numbers) => numbers switch
    {
        [var radius, var height] => Collider.Capsule(radius, height),
        [var radius, var height, ..] and { Length: 5 } => Collider.Capsule(radius, height, new Vector3(numbers.AsSpan(2))),
        _ => throw new FormatException("a capsule has a radius and a height, and three more numbers if it has a center of its own"),
    };
}
