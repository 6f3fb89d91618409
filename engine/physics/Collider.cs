using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>What rays hit and bodies stop at. Alone it stands still; a Body here or above carries it along.</summary>
public sealed class Collider : Component
{
    private readonly Vector3 mCenter;
    private PhysicsWorld? mWorld;
    private bool mMoved;

    private Collider(Shape shape, Vector3 center) => (Shape, mCenter) = (shape, center);
    private Collider() : this(new BoxShape(Vector3.One), default) { }

    public static Collider Box(Vector3 size, Vector3 center = default) => new(new BoxShape(size), center);

    /// <summary>Always upright; the height includes both round ends.</summary>
    public static Collider Capsule(float radius, float height, Vector3 center = default) => new(new CapsuleShape(radius, height), center);

    /// <summary>The game's object that it belongs to, for whoever hits it with a ray.</summary>
    public object? Owner { get; set; }

    /// <summary>Casts a ray of any length against this collider alone.</summary>
    public bool Cast(Vector3 from, Vector3 direction, out Hit hit)
    {
        hit = default;
        if (!Running || direction == default) return false;
        mWorld?.Refresh();
        return Cast(from, direction.Normalized, float.PositiveInfinity, out hit);
    }

    internal Shape Shape { get; private set; }
    internal uint Layer { get; private set; }

    /// <summary>The body that moves it, if one does.</summary>
    internal Body? Carrier { get; private set; }

    /// <summary>Kept by the world: the cells in which it stands, and the last query that has visited it.</summary>
    internal Cells Cells { get; set; } = Cells.None;
    internal int LastQuery { get; set; }

    internal bool Cast(Vector3 from, Vector3 direction, float length, out Hit hit)
    {
        float distance = Shape.Enter(from, direction, out var normal);
        bool hits = distance >= 0 && distance <= length;
        hit = hits ? new Hit(this, distance, from + direction * distance, normal) : default;
        return hits;
    }

    internal override void OnStarted()
    {
        mWorld = Game.Current.Single<PhysicsWorld>();
        OnMoved();
    }

    /// <summary>Has the next query find it at its new position.</summary>
    internal override void OnMoved()
    {
        if (mMoved || !Running) return;
        mMoved = true;
        mWorld!.Moved.Add(this);
    }

    internal void Refresh()
    {
        mMoved = false;
        if (!Running) return;
        Layer = Node.Layer;
        Carry(Node.Above<Body>() is { Running: true } body ? body : null);

        var center = Node.ToWorld(mCenter);
        if (float.IsFinite(center.LengthSquared()))
        {
            Shape.Place(center, Node.Rotation, Node.WorldScale);
            mWorld!.Settle(this);
            return;
        }
        Log.Once($"{Node.Name} was moved to a place that is no number; nothing meets it there");
        mWorld!.Leave(this);
    }

    protected override void OnStopped()
    {
        Carry(null);
        mWorld?.Leave(this);
    }

    private void Carry(Body? body)
    {
        if (Carrier == body) return;
        Carrier?.Drop(this);
        Carrier = body;
        body?.Take(this);
    }

    internal override Component Copy()
    {
        var copy = Same<Collider>();
        copy.Shape = Shape.Copy();
        copy.Cells = Cells.None;
        (copy.mWorld, copy.Carrier, copy.mMoved) = (null, null, false);
        return copy;
    }
}
