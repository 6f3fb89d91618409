using System.Numerics;

namespace Vorrelund.Forge;

/// A movement: how all joints are turned at each of its times, and where the hips are.
internal sealed record Clip(string Name, float Length, bool Loops, Clip.Frame[] Frames, (float Time, string Name)[] Marks)
{
    public readonly record struct Frame(float Time, Quaternion[] Rotations, Vector3 Hips);

    /// A clip is a function of time, from 0 to 1. It is looked at so many times a second.
    public static Clip Make(string name, float length, bool loops, Func<float, Pose> pose, int rate = 24, params (float Time, string Name)[] marks)
    {
        var frames = new Frame[(int)MathF.Round(length * rate) + 1];
        for (int i = 0; i < frames.Length; i++)
        {
            float share = (float)i / (frames.Length - 1);
            frames[i] = pose(share).Frame(length * share);
            // The same turn has two quaternions; neighbours must agree, or the joint takes the long way round.
            if (i == 0) continue;
            var (turns, before) = (frames[i].Rotations, frames[i - 1].Rotations);
            for (int joint = 0; joint < turns.Length; joint++)
                if (Quaternion.Dot(turns[joint], before[joint]) < 0) turns[joint] = -turns[joint];
        }
        return new Clip(name, length, loops, frames, marks);
    }
}
