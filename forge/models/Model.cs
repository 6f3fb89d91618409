using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>
/// A named piece of a model. It hangs on a joint, or each of its points follows joints of its own.
/// Texture tells where on its picture each point lies, from 0 to 1. A lasting part is never taken off,
/// or only for something that covers as much.
/// </summary>
internal sealed record Part(string Name, Shape Shape, Joint? Joint, Func<Vector3, Vector2>? Texture = null, bool Lasting = false);

/// <summary>A model as a recipe makes it: parts, joints and clips.</summary>
internal sealed class Model
{
    public List<Joint> Joints { get; } = [];
    public List<Part> Parts { get; } = [];
    public List<Clip> Clips { get; } = [];

    /// <summary>Edges flatter than this angle look round.</summary>
    public float Crease { get; init; } = 40;

    /// <summary>How far away things still shade one another, and how much.</summary>
    public float ShadeReach { get; init; } = 1;
    public float Shade { get; init; } = 0.8f;

    /// <summary>Whether parts on other joints give no shade, such as a roof that can be taken off.</summary>
    public bool JointsShadeAlone { get; init; }

    /// <summary>Whether the model stands on the ground, which then shades it too.</summary>
    public bool Stands { get; init; }

    private readonly Lazy<Surface[]> mSurfaces;
    public Model() => mSurfaces = new(() => Baker.Bake(this));

    /// <summary>The model's meshes, ready to be drawn. Ask for them when all parts are there: later changes have no effect.</summary>
    public Surface[] Surfaces => mSurfaces.Value;

    /// <summary>Scales the whole model with its clips.</summary>
    public Model Grow(float size)
    {
        foreach (var joint in Joints) joint.Position *= size;
        foreach (var part in Parts) part.Shape.Size(size);
        foreach (var stances in Clips.SelectMany(clip => clip.Frames).Select(frame => frame.Stances))
            for (int i = 0; i < stances.Length; i++) stances[i] = stances[i] with { Position = stances[i].Position * size };
        return this;
    }

    public Joint Joint(string name, Joint? parent = null, Vector3 position = default, Quaternion? rotation = null)
    {
        var joint = new Joint(name, parent, position, rotation ?? Quaternion.Identity);
        Joints.Add(joint);
        return joint;
    }

    /// <summary>Adds a stiff part, drawn where the joint is.</summary>
    public Model Part(string name, Shape shape, Joint? joint = null)
    {
        Parts.Add(new Part(name, shape, joint));
        return this;
    }

    public Model Part(string name, Shape shape, Func<Vector3, Vector2> texture)
    {
        Parts.Add(new Part(name, shape, null, texture));
        return this;
    }
}
