namespace Vorrelund;

/// <summary>What is left of a broken thing: it tumbles, blocks nobody, and hits push it about.</summary>
internal static class Debris
{
    public const string Sound = "VL_Sound_Obstacle_Destroyed";

    private const float FlungShare = 0.6f, FlungUp = 5, FlungSpin = 6;

    /// <summary>The collider becomes debris, and takes its visuals along.</summary>
    public static void Fall(Node node, Node? visual)
    {
        if (visual != node) visual?.AttachInPlace(node);
        Battle.PlaySound(Sound, node.Position);
        CollideLayer.Move(node, CollideLayer.CL_DOODAD);
        node.Add(new Body());
    }

    /// <summary>Pushes debris. Nothing moves as long as the thing stands.</summary>
    public static void HitByBullet(Node node, Unit attacker, Vector3 point)
    {
        var direction = (point - attacker.GetVisual().GetFirePosition()).Normalized;
        node.Find<Body>()?.Push(direction * Destroyable.BulletHitForce, point);
    }

    /// <summary>
    /// Vehicles do not collide with debris, so what one has broken is flung ahead, top first. Else it would stand there as if it were whole.
    /// </summary>
    public static void Fling(Node part, Vector3 velocity)
    {
        if (part.Above<Body>() is not { } body) return;
        body.Velocity = velocity * FlungShare + Vector3.UnitY * FlungUp;
        body.Spin = Vector3.Cross(Vector3.UnitY, velocity.Normalized) * FlungSpin;
    }

    public static void HitByExplosion(Node node, Vector3 point, float range)
        => node.Find<Body>()?.Blast(point, Destroyable.ExplosionHitForce, range);
}
