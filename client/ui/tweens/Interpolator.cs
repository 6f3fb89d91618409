namespace Vorrelund;

/// <summary>Frames in the order of their times, and the two between which a moment lies.</summary>
public class Interpolator
{
    public class Frame
    {
        public float mTime;
    }

    private readonly List<Frame> mFrames = [];

    /// <summary>Frames of the same time stay in the order in which they came.</summary>
    public void Push(Frame frame)
    {
        int index = mFrames.FindIndex(other => other.mTime > frame.mTime);
        mFrames.Insert(index < 0 ? mFrames.Count : index, frame);
    }

    public IReadOnlyList<Frame> GetFrames() => mFrames;
    public Frame? GetLatest() => mFrames.LastOrDefault();

    /// <summary>Scale is the share of the way from start to end; a missing neighbour is null.</summary>
    public void Interpolate(float time, out Frame? start, out Frame? end, out float scale)
    {
        int index = mFrames.FindLastIndex(frame => frame.mTime <= time);
        start = index >= 0 ? mFrames[index] : null;
        end = index >= 0 && index + 1 < mFrames.Count ? mFrames[index + 1] : null;
        scale = start != null && end != null ? (time - start.mTime) / (end.mTime - start.mTime) : 0;
    }
}
