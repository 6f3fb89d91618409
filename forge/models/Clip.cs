using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>Where a joint is at a moment, relative to its parent.</summary>
internal readonly record struct Stance(Vector3 Position, Quaternion Rotation, Vector3 Size);

/// <summary>A movement: how all joints of a model stand at each of its times.</summary>
internal sealed record Clip(string Name, bool Loops, Clip.Frame[] Frames, (float Time, string Name)[] Marks)
{
    public readonly record struct Frame(float Time, Stance[] Stances);

    /// <summary>Makes a clip from a function of time, which runs from 0 to 1. The rate is the number of frames a second.</summary>
    public static Clip Make(string name, float length, bool loops, Func<float, Pose> pose, int rate = 24, params (float Time, string Name)[] marks)
    {
        var frames = new Frame[(int)MathF.Round(length * rate) + 1];
        for (int i = 0; i < frames.Length; i++)
        {
            float share = (float)i / (frames.Length - 1);
            frames[i] = new Frame(length * share, pose(share).Stances());
            // The same turn has two quaternions; neighbours must agree, or the joint takes the long way round.
            if (i == 0) continue;
            var now = frames[i].Stances;
            var before = frames[i - 1].Stances;
            for (int joint = 0; joint < now.Length; joint++)
                if (Quaternion.Dot(now[joint].Rotation, before[joint].Rotation) < 0) now[joint] = now[joint] with { Rotation = -now[joint].Rotation };
        }
        return new Clip(name, loops, frames, marks);
    }
}
