using System.Numerics;
using Vorrelund.Engine;

namespace Vorrelund.Forge;

/// <summary>
/// A moment of a clip while it is being made. At rest no bone is turned, so angles read in the model's own axes.
/// Hands and feet are given places, which are far easier to write than angles.
/// </summary>
internal class Pose(Model model)
{
    private readonly Dictionary<Joint,
        Stance> mStances = model.Joints.ToDictionary(joint => joint, joint => new Stance(joint.Position, joint.Rotation, Vector3.One));

    public Stance[] Stances() => [.. model.Joints.Select(joint => mStances[joint])];

    /// <summary>Moves a joint away from where it is at rest.</summary>
    public Pose Shift(Joint joint, float x, float y, float z)
    {
        mStances[joint] = mStances[joint] with { Position = joint.Position + new Vector3(x, y, z) };
        return this;
    }

    public Pose Size(Joint joint, float x, float y, float z)
    {
        mStances[joint] = mStances[joint] with { Size = new Vector3(x, y, z) };
        return this;
    }

    /// <summary>Turns a joint relative to its parent, in degrees.</summary>
    public Pose Turn(Joint joint, float x, float y = 0, float z = 0)
    {
        mStances[joint] = mStances[joint] with { Rotation = Quaternion.FromAngles(x, y, z) };
        return this;
    }

    /// <summary>Turns a joint relative to the model, whatever its parents do.</summary>
    public Pose Face(Joint joint, float x, float y = 0, float z = 0) => Face(joint, Quaternion.FromAngles(x, y, z));

    public Vector3 Place(Joint joint) =>
        joint.Parent == null ? mStances[joint].Position : Place(joint.Parent) + Vector3.Transform(mStances[joint].Position, Rotation(joint.Parent));

    /// <summary>Two-bone IK: brings the end of a limb to a place. Its elbow or knee points towards the bend.</summary>
    public Pose Reach(Limb limb, Vector3 target, Vector3 bend)
    {
        var start = Place(limb.Upper);
        float upper = limb.Lower.Position.Length(), lower = limb.End.Position.Length();
        float length = Math.Clamp((target - start).Length(), MathF.Abs(upper - lower) + 0.02f, upper + lower - 0.003f);
        var direction = Vector3.Normalize(target - start);
        bend = Vector3.Normalize(bend - direction * Vector3.Dot(bend, direction));

        float along = (upper * upper - lower * lower + length * length) / (2 * length);
        var middle = start + direction * along + bend * MathF.Sqrt(MathF.Max(0, upper * upper - along * along));
        Face(limb.Upper, Frame(middle - start, bend) * Quaternion.Inverse(Frame(limb.Lower.Position, limb.Bend)));
        Face(limb.Lower, Frame(start + direction * length - middle, bend) * Quaternion.Inverse(Frame(limb.End.Position, limb.Bend)));
        return this;
    }

    /// <summary>Brings the place where a hand holds things to a point, with what it holds looking along a direction, its top upwards.</summary>
    public Pose Hold(Limb arm, Joint grip, Vector3 position, Vector3 direction, Vector3 up, Vector3 bend)
    {
        var forward = Vector3.Normalize(direction);
        var right = Vector3.Normalize(Vector3.Cross(up, forward));
        var hand = Axes(right, Vector3.Cross(forward, right), forward) * Quaternion.Inverse(grip.Rotation);
        return Reach(arm, position - Vector3.Transform(grip.Position, hand), bend).Face(arm.End, hand);
    }

    private Quaternion Rotation(Joint? joint) =>
        joint == null ? Quaternion.Identity : Quaternion.Normalize(Rotation(joint.Parent) * mStances[joint].Rotation);

    private Pose Face(Joint joint, Quaternion rotation)
    {
        mStances[joint] = mStances[joint] with { Rotation = Quaternion.Normalize(Quaternion.Inverse(Rotation(joint.Parent)) * rotation) };
        return this;
    }

    /// <summary>The turn that brings +y along the direction, and +z as near to the side as can be.</summary>
    private static Quaternion Frame(Vector3 direction, Vector3 side)
    {
        var up = Vector3.Normalize(direction);
        var right = Vector3.Normalize(Vector3.Cross(up, side));
        return Axes(right, up, Vector3.Cross(right, up));
    }

    /// <summary>The turn that brings the three axes into these directions.</summary>
    public static Quaternion Axes(Vector3 x, Vector3 y, Vector3 z) =>
        Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
}
