using System.Numerics;

namespace Vorrelund.Engine;

/// Alone it stands still; a Body here or above carries it along.
public sealed class Collider : Component
{
    public static Collider Box(Vector3 size, Vector3 center = default) => new();
    public static Collider Capsule(float radius, float height, Vector3 center = default) => new();

    /// Whose it is, for those whom a ray leads here.
    public object? Owner { get; set; }

    public bool Cast(Vector3 from, Vector3 direction, out Hit hit)
    {
        hit = default;
        return false;
    }
}
