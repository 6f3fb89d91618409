namespace Vorrelund;

/// <summary>
/// What the mouse points at in a battle. The camera looks down at an angle: with the mouse on somebody's legs, the place under it at the height
/// of the muzzle lies in front of him, and a shot at that place passes him by.
/// </summary>
public static class PointedTarget
{
    /// <summary>How far a standing and a lying figure reach from their middle, and how high a lying one is.</summary>
    private const float Breadth = 0.95f, LyingBreadth = 1.9f, LyingHeight = 1;

    /// <summary>The aim keeps to the middle of a figure: its arms and its gun are seen, but not hit.</summary>
    private const float Core = 0.5f;

    /// <summary>The place on an enemy or a vehicle at which the mouse points; null beside them all. In a crowd the figure nearest to the mouse counts.</summary>
    public static Vector3? Find(Unit shooter, Camera camera)
    {
        (Vector3? best, float least) = (null, float.MaxValue);
        foreach (var unit in shooter.GetBattle().GetUnits())
            if (unit.IsHostile(shooter) && !unit.IsDead() && unit.IsHierarchyVisible()) Try(FindOn(unit, camera, out float aside), aside);
        foreach (var creature in shooter.GetBattle().GetCreatures())
            if (creature.IsAlive()) Try(FindOn(creature, camera, out float aside), aside);
        return best ?? FindOnVehicle(camera);

        void Try(Vector3? position, float aside)
        {
            if (position != null && aside < least) (best, least) = (position, aside);
        }
    }

    public static bool IsOn(Unit unit, Camera camera) => FindOn(unit, camera, out _) != null;
    public static bool IsOn(Creature creature, Camera camera) => FindOn(creature, camera, out _) != null;

    private static Vector3? FindOn(Unit unit, Camera camera, out float aside)
    {
        var data = unit.GetData();
        var (breadth, height) = unit.IsDown() ? (LyingBreadth, LyingHeight) : (Breadth, 2 * data.mRadius + data.mLength);
        return FindOn(unit.GetVisual().GetPosition(), breadth, height, camera, out aside);
    }

    private static Vector3? FindOn(Creature creature, Camera camera, out float aside)
    {
        var data = creature.GetData();
        return FindOn(creature.GetVisual().GetPosition(), data.mRadius + Breadth / 4, 2 * data.mRadius + data.mLength, camera, out aside);
    }

    /// <summary>
    /// The place on a figure at which the mouse points, and how far aside of its middle; null if the mouse is beside it. The line of sight comes
    /// down from the height of the head to that of the feet, and somewhere on its way it is nearest to the figure.
    /// </summary>
    private static Vector3? FindOn(Vector3 feet, float breadth, float height, Camera camera, out float aside)
    {
        var mouse = Input.Mouse.Position;
        var middle = MathHelper.Vector3To2(feet);
        var high = camera.ToWorld(mouse, feet.Y + height);
        var low = camera.ToWorld(mouse, feet.Y);
        var way = MathHelper.ClosestPointOnSegment(MathHelper.Vector3To2(high), MathHelper.Vector3To2(low), middle) - middle;
        aside = way.Length();
        if (aside > breadth) return null;
        if (aside > Core) way = way.Normalized * Core;
        return MathHelper.Vector2To3(middle + way, feet.Y);
    }

    private static Vector3? FindOnVehicle(Camera camera)
    {
        var eye = camera.Node.Position;
        var way = camera.ToWorld(Input.Mouse.Position, 0) - eye;
        return Physics.Cast(eye, way, way.Length(), CollideLayer.CL_VEHICLE) is [var hit, ..] ? hit.Point : null;
    }
}
