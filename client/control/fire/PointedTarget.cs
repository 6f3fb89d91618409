namespace Vorrelund;

/// <summary>
/// What the mouse points at in a battle. The picture looks down aslant: with the mouse on somebody's legs, the place under it at the height
/// of the muzzle lies in front of him, and a shot at that place passes him by.
/// </summary>
public static class PointedTarget
{
    /// <summary>How far a standing and a lying figure reach from their middle, and how high a lying one is.</summary>
    private const float Breadth = 0.95f, LyingBreadth = 1.9f, LyingHeight = 1;

    /// <summary>The aim keeps to the middle of a figure: its arms and its gun are seen, but not hit.</summary>
    private const float Core = 0.5f;

    /// <summary>The place on an enemy or a vehicle at which the mouse points; null beside them all.</summary>
    public static Vector3? Find(Unit shooter, Camera camera)
    {
        foreach (var unit in shooter.GetBattle().GetUnits())
            if (unit.IsHostile(shooter) && !unit.IsDead() && unit.IsHierarchyVisible() && FindOn(unit, camera) is { } position) return position;
        foreach (var creature in shooter.GetBattle().GetCreatures())
            if (creature.IsAlive() && FindOn(creature, camera) is { } position) return position;
        return FindOnVehicle(camera);
    }

    /// <summary>The place on the unit at which the mouse points; null if the mouse is beside it.</summary>
    public static Vector3? FindOn(Unit unit, Camera camera)
    {
        var data = unit.GetData();
        var (breadth, height) = unit.IsDown() ? (LyingBreadth, LyingHeight) : (Breadth, 2 * data.mRadius + data.mLength);
        return FindOn(unit.GetVisual().GetPosition(), breadth, height, camera);
    }

    public static Vector3? FindOn(Creature creature, Camera camera)
    {
        var data = creature.GetData();
        return FindOn(creature.GetVisual().GetPosition(), data.mRadius + Breadth / 4, 2 * data.mRadius + data.mLength, camera);
    }

    /// <summary>
    /// The line of sight comes down from the height of the head to that of the feet, and somewhere on its way it is nearest to the figure.
    /// </summary>
    private static Vector3? FindOn(Vector3 feet, float breadth, float height, Camera camera)
    {
        var mouse = Input.Mouse.Position;
        var middle = MathHelper.Vector3To2(feet);
        var high = camera.ToWorld(mouse, feet.Y + height);
        var low = camera.ToWorld(mouse, feet.Y);
        var aside = MathHelper.ClosestPointOnSegment(MathHelper.Vector3To2(high), MathHelper.Vector3To2(low), middle) - middle;
        if (aside.Length() > breadth) return null;
        if (aside.Length() > Core) aside = aside.Normalized * Core;
        return MathHelper.Vector2To3(middle + aside, feet.Y);
    }

    private static Vector3? FindOnVehicle(Camera camera)
    {
        var eye = camera.Node.Position;
        var way = camera.ToWorld(Input.Mouse.Position, 0) - eye;
        return Physics.Cast(eye, way, way.Length(), CollideLayer.CL_VEHICLE) is [var hit, ..] ? hit.Point : null;
    }
}
