using System.Numerics;

namespace Vorrelund.Forge;

/// A named place in a model: a bone, a point where things are attached, a wheel. Place and turn are relative to the parent.
internal sealed class Joint(string name, Joint? parent, Vector3 place, Quaternion rotation)
{
    public string Name => name;
    public Joint? Parent => parent;
    public Vector3 Place { get; set; } = place;
    public Quaternion Rotation => rotation;

    public Vector3 ModelPlace => parent == null ? Place : parent.ModelPlace + Vector3.Transform(Place, parent.ModelRotation);
    public Quaternion ModelRotation => parent == null ? rotation : Quaternion.Normalize(parent.ModelRotation * rotation);
}
