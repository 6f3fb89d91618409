using System.Numerics;

namespace Vorrelund.Engine;

/// Sees every collider where its node is now. A result holds until the next question.
public static class Physics
{
    /// Bodies that stop at one another; none until told.
    public static void Blocks(uint layers, uint others) { }

    public static ReadOnlySpan<Hit> Cast(Vector3 from, Vector3 direction, float length, uint layers) => default;
    public static ReadOnlySpan<Collider> At(Vector3 point, uint layers) => default;
}

public record struct Hit(Collider Collider, float Distance, Vector3 Point, Vector3 Normal);

internal sealed class PhysicsWorld
{
    public void Step(float dt) { }
}
