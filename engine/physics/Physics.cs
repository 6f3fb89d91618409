using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>Queries see every collider where its node is now. A result holds until the next query.</summary>
public static class Physics
{
    /// <summary>Makes two sets of layers collide. At first none do.</summary>
    public static void Blocks(uint layers, uint others) => World.Blocks(layers, others);

    /// <summary>All hits of a ray, the nearest first. A collider in which it starts is not hit.</summary>
    public static ReadOnlySpan<Hit> Cast(Vector3 from, Vector3 direction, float length, uint layers)
        => World.Cast(from, direction.Normalized, length, layers);

    /// <summary>The colliders around a point.</summary>
    public static ReadOnlySpan<Collider> At(Vector3 point, uint layers) => World.At(point, layers);

    private static PhysicsWorld World => Game.Current.Single<PhysicsWorld>();
}

public record struct Hit(Collider Collider, float Distance, Vector3 Point, Vector3 Normal);
