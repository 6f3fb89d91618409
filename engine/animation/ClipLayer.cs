/*
 * Keeps up to four clips in a row, oldest first, and blends them into one pose. Start puts a clip
 * on top, Step moves times and fades on and drops what is fully covered, and Sample only reads
 * them. The layer's own weight, mShare, rises after Start and falls after Stop, apart from the
 * fades between its clips.
 */
namespace Vorrelund.Engine;

/// <summary>What one layer of a figure plays: the newest clip, over those that still fade beneath it.</summary>
internal sealed class ClipLayer
{
    private record struct Playing(Clip Clip, bool Loops, float End, float Time, float Share, float Gain);

    private readonly Playing[] mPlaying = new Playing[4];
    private int mCount;
    private float mShare, mGain;

    /// <summary>The line of the graph that is played, or -1.</summary>
    public int Line = -1;

    /// <summary>How much of the layer shows over those below it.</summary>
    public float Share => Smooth(mShare);

    /// <summary>
    /// An empty layer counts as ended. End includes the hold: a clip of 1 s held for 0.5 s ends at
    /// 1.5 s.
    /// </summary>
    public bool Ended => mCount == 0 || mPlaying[mCount - 1] is { Loops: false } newest && newest.Time >= newest.End;

    public Clip? Clip => mCount == 0 ? null : mPlaying[mCount - 1].Clip;

    /// <summary>How far the newest clip has come, from 0 to 1.</summary>
    public float Phase => mCount == 0 ? 0 : mPlaying[mCount - 1].Time / mPlaying[mCount - 1].Clip.Length;

    /// <summary>Plays looping clips in reverse, for walking backwards.</summary>
    public bool Backwards
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            // Mirrors the time so that the pose does not jump: 0.5 of 2 s becomes 1.5, which
            // Sample reads as 2 - 1.5 = 0.5.
            foreach (ref var playing in mPlaying.AsSpan(0, mCount))
                if (playing.Loops) playing.Time = playing.Clip.Length - playing.Time;
        }
    }

    public void Start(Clip clip, bool loops, float blend, float phase = 0, float hold = 0)
    {
        // With nothing visible to fade from, the new clip replaces the others at once and begins
        // with a full share.
        if (blend <= 0 || mShare == 0) mCount = 0;
        if (mCount == mPlaying.Length)
        {
            mCount--;
            Array.Copy(mPlaying, 1, mPlaying, 0, mCount);
        }
        mGain = blend <= 0 ? float.MaxValue : 1 / blend;
        mPlaying[mCount] = new Playing(clip, loops, clip.Length + hold, phase * clip.Length, mCount == 0 ? 1 : 0, mGain);
        mCount++;
    }

    public void Stop(float blend) => mGain = -1 / blend;

    /// <summary>True when the newest clip comes to its end.</summary>
    public bool Step(float dt, float pace, Animator figure)
    {
        if (mCount == 0) return false;
        bool ended = Ended;
        mShare = Math.Clamp(mShare + mGain * dt, 0, 1);
        float before = mPlaying[mCount - 1].Time;
        int covered = 0;
        for (int i = 0; i < mCount; i++)
        {
            ref var playing = ref mPlaying[i];
            playing.Time = playing.Loops ? (playing.Time + dt * pace) % playing.Clip.Length : MathF.Min(playing.Time + dt, playing.End);
            playing.Share = MathF.Min(playing.Share + playing.Gain * dt, 1);
            // Min makes a finished fade exactly 1, so this comparison holds; the clips beneath are
            // then hidden.
            if (playing.Share == 1) covered = i;
        }
        var newest = mPlaying[mCount - 1];
        mCount -= covered;
        if (covered > 0) Array.Copy(mPlaying, covered, mPlaying, 0, mCount);
        if (mShare == 0 && mGain < 0) mCount = 0;
        // Marks come last, since a listener may call Play and so Start on this layer; the array
        // must be settled by then.
        RaiseMarks(newest.Clip, newest.Loops, before, before + (newest.Loops ? dt * pace : dt), figure);
        return Ended && !ended;
    }

    /// <summary>Each mark is raised once in each round, however long the frame was.</summary>
    private static void RaiseMarks(Clip clip, bool loops, float from, float to, Animator figure)
    {
        if (clip.Marks.Length == 0) return;
        // A step from 0.9 to 2.3 in a looping clip of 1 s raises the marks from 0.9 on, then a
        // whole round, then those before 0.3.
        while (to >= clip.Length && from < clip.Length)
        {
            Raise(from, float.MaxValue);
            if (!loops) return;
            to -= clip.Length;
            from = 0;
        }
        if (from < clip.Length) Raise(from, to);

        void Raise(float first, float end)
        {
            foreach (var mark in clip.Marks)
                if (mark.Time >= first && mark.Time < end) figure.Reach(mark.Name);
        }
    }

    public void Sample(Pose pose, Pose spare)
    {
        for (int i = 0; i < mCount; i++)
        {
            var (clip, loops, _, time, share, _) = mPlaying[i];
            if (Backwards && loops) time = clip.Length - time;
            float at = MathF.Min(time / clip.Length, 1) * (clip.Poses.Length - 1);
            // With 31 poses the end gives at = 30; first stays at 29 and the blend is 1, so first
            // + 1 exists. A clip needs at least two poses.
            int first = Math.Clamp((int)at, 0, clip.Poses.Length - 2);
            var sampled = i == 0 ? pose : spare;
            sampled.Mix(clip.Poses[first], clip.Poses[first + 1], at - first);
            if (i > 0) pose.Mix(pose, spare, Smooth(share));
        }
    }

    private static float Smooth(float share) => share * share * (3 - 2 * share);
}
