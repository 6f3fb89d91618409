using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>A named place in a model: a bone, a point where things are attached, a wheel. Place and turn are relative to the parent.</summary>
internal sealed class Joint(string name, Joint? parent, Vector3 position, Quaternion rotation)
{
    public string Name => name;
    public Joint? Parent => parent;
    public Vector3 Position { get; set; } = position;
    public Quaternion Rotation => rotation;

    public Vector3 ModelPosition => parent == null ? Position : parent.ModelPosition + Vector3.Transform(Position, parent.ModelRotation);
    public Quaternion ModelRotation => parent == null ? rotation : Quaternion.Normalize(parent.ModelRotation * rotation);
}
