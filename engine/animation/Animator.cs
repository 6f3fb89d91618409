namespace Vorrelund.Engine;

/// Moves the nodes of a model: by clips, or by a graph that chooses among them.
public sealed class Animator : Component
{
    private Node[]? mTurned, mPlaced, mSized;
    private Pose? mPose;
    private Clip? mClip;
    private float mTime;

    internal ClipSet? OwnClips { get; init; }
    internal bool Listed { get; set; }

    public AnimationGraph? Graph { get; set; }
    public void Set(string name, bool value) { }
    public void Set(string name, int value) { }
    public void Trigger(string name) { }

    /// Needs no graph; begins anew.
    public void Play(string clip)
    {
        (mClip, mTime) = (OwnClips?.Find(clip), 0);
        if (mClip == null) Log.Once($"{Node.Name} has no clip \"{clip}\"");
    }

    /// A mark in a clip, such as a foot coming down.
    public event Action<string>? MarkReached;

    /// Also while no camera sees it.
    public bool AlwaysMoves { get; set; }

    internal override void OnStarted()
    {
        mClip ??= OwnClips?.Default;
        Game.Current.Single<Poses>().Add(this);
    }

    internal void Step(float dt)
    {
        if (mClip == null || OwnClips == null) return;
        float before = mTime;
        mTime += dt;
        foreach (var mark in mClip.Marks)
            if (mark.Time >= before && mark.Time < mTime) MarkReached?.Invoke(mark.Name);
        if (mTime >= mClip.Length) mTime = mClip.Loops ? mTime % mClip.Length : mClip.Length;

        mPose ??= OwnClips.NewPose();
        float at = mTime / mClip.Length * (mClip.Poses.Length - 1);
        int first = Math.Clamp((int)at, 0, mClip.Poses.Length - 2);
        mPose.Mix(mClip.Poses[first], mClip.Poses[first + 1], at - first);

        mTurned ??= Find(OwnClips.Turned);
        mPlaced ??= Find(OwnClips.Placed);
        mSized ??= Find(OwnClips.Sized);
        for (int i = 0; i < mTurned.Length; i++) mTurned[i].LocalRotation = mPose.Turns[i];
        for (int i = 0; i < mPlaced.Length; i++) mPlaced[i].LocalPosition = mPose.Places[i];
        for (int i = 0; i < mSized.Length; i++) mSized[i].Scale = mPose.Sizes[i];
    }

    private Node[] Find(string[] paths) => [.. paths.Select(path => Node.Find(path) ?? Node.Search(path[(path.LastIndexOf('/') + 1)..]) ?? new Node(path, null))];

    internal override Component Copy()
    {
        var copy = Same<Animator>();
        copy.MarkReached = null;
        copy.mTurned = copy.mPlaced = copy.mSized = null;
        copy.mPose = null;
        copy.Listed = false;
        return copy;
    }
}
