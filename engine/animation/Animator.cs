namespace Vorrelund.Engine;

/// <summary>Moves the nodes of a model: by a clip that is played, or by a graph that chooses among them.</summary>
public sealed class Animator : Component
{
    private Dictionary<string, int> mValues = [];
    private HashSet<string> mTriggers = [];
    private ClipLayer[] mLayers = [new()];
    private Gait mGait = new();
    private Figure? mFigure;
    private string? mPlayed;
    private bool mChanged;

    /// <summary>The clips of the model's file.</summary>
    internal ClipSet Clips { get; init; } = ClipSet.None;

    /// <summary>The clip that begins when the model enters the scene. Without a name it is the model's first looping clip.</summary>
    internal string? Clip { get; set; }

    internal bool Listed { get; set; }

    public AnimationGraph? Graph
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Reset();
        }
    }

    public void Set(string name, bool value) => Set(name, value ? 1 : 0);

    public void Set(string name, int value)
    {
        if (mValues.GetValueOrDefault(name) == value) return;
        mValues[name] = value;
        mChanged = true;
    }

    /// <summary>A trigger holds for the next frame only: a shot that no line of the graph could show is not shown later.</summary>
    public void Trigger(string name)
    {
        if (!Running) return;
        mTriggers.Add(name);
        mChanged = true;
    }

    /// <summary>Plays a clip from its start, without a graph. If there is one, it takes over again at its next change.</summary>
    public void Play(string clip)
    {
        mPlayed = clip;
        Start(Clips.Find(clip), 0);
        if (Clips.Find(clip) == null) Log.Once($"{Node.Name} has no clip \"{clip}\"");
    }

    /// <summary>Raised at a mark in a clip, such as a foot coming down.</summary>
    public event Action<string>? MarkReached;

    /// <summary>Poses the bones even while no camera sees the model.</summary>
    public bool AlwaysMoves { get; set; }

    internal void Reach(string mark)
    {
        if (!Running) return;
        try { MarkReached?.Invoke(mark); }
        catch (Exception error) { Log.Failed($"{Node.Name}, mark {mark}", error); }
    }

    // ---------- each frame

    internal override void OnStarted()
    {
        var poses = Game.Current.Single<Poses>();
        poses.Add(this);
        mChanged = true;
        if (Graph != null) return;
        if (mPlayed != null) Play(mPlayed);
        else Start(Clip == null ? Clips.Default : Clips.Find(Clip), poses.NextPhase());
    }

    internal void Step(float dt)
    {
        if (mChanged) Choose();
        float madeFor = Graph != null && mLayers[0].Line >= 0 ? Graph.Layers[0].Lines[mLayers[0].Line].Pace : 0;
        mGait.Step(Node, dt, walks: madeFor > 0);
        mLayers[0].Backwards = madeFor > 0 && mGait.Backwards;
        bool ended = mLayers[0].Step(dt, madeFor > 0 ? mGait.Pace(madeFor) : 1, this);
        for (int i = 1; i < mLayers.Length; i++) ended |= mLayers[i].Step(dt, 1, this);
        if (ended) Choose();
    }

    internal void Pose(ReadOnlySpan<(Frustum Frustum, uint Layers)> cameras)
    {
        mFigure ??= new Figure(Node, Clips, Graph);
        if (AlwaysMoves || mFigure.IsSeen(cameras)) mFigure.Apply(mLayers, mGait.Twist);
    }

    /// <summary>Poses the bones now, seen or not: for whoever asks where a hidden figure holds something.</summary>
    public void PoseUnseen() => Pose([]);

    private void Start(Clip? clip, float phase)
    {
        if (clip == null) return;
        mLayers[0].Start(clip, clip.Loops, 0, clip.Loops ? phase : 0);
        mLayers[0].Line = -1;
    }

    // ---------- the graph's choice

    private void Choose()
    {
        mChanged = false;
        for (int i = 0; i < Graph?.Layers.Length; i++) Choose(Graph.Layers[i].Lines, mLayers[i]);
        mTriggers.Clear();
    }

    private void Choose(AnimationGraph.GraphLine[] lines, ClipLayer layer)
    {
        for (int i = 0; i < lines.Length; i++)
        {
            var line = lines[i];
            if (!Holds(line.Conditions)) continue;
            bool triggered = line.Trigger != null && mTriggers.Contains(line.Trigger);
            if (line.Trigger != null && !triggered && (i != layer.Line || layer.Ended)) continue;
            if (line.Trigger == null || triggered) Change(layer, i, line);
            return;
        }
        if (layer != mLayers[0]) layer.Stop(AnimationGraph.UsualBlend);
        layer.Line = -1;
    }

    private bool Holds(AnimationGraph.Condition[] conditions)
    {
        foreach (var condition in conditions)
            if (!condition.Holds(mValues.GetValueOrDefault(condition.Value))) return false;
        return true;
    }

    private void Change(ClipLayer layer, int number, AnimationGraph.GraphLine line)
    {
        bool same = number == layer.Line;
        layer.Line = number;
        if (line.Clip == "-")
        {
            layer.Stop(line.Blend);
            return;
        }
        var clip = line.ClipFrom(Clips, mValues.GetValueOrDefault(line.Value));
        if (clip == null) Log.Once($"{Node.Name} has no clip \"{line.Clip}\"");
        else if (line.Trigger != null) layer.Start(clip, loops: false, line.Blend, hold: line.Hold);
        else if (!same || clip != layer.Clip)
        {
            // Figures that begin together start at different phases; a runner who changes his weapon keeps his phase.
            float phase = 0;
            if (layer.Clip == null) phase = Game.Current.Single<Poses>().NextPhase();
            else if (same) phase = layer.Phase;
            layer.Start(clip, clip.Loops, line.Blend, clip.Loops ? phase : 0);
        }
    }

    // ---------- copies

    private void Reset()
    {
        mLayers = Graph is { Layers.Length: > 0 } ? [.. Graph.Layers.Select(_ => new ClipLayer())] : [new()];
        (mFigure, mChanged) = (null, true);
    }

    internal override Component Copy()
    {
        var copy = Same<Animator>();
        copy.mValues = new(mValues);
        copy.mTriggers = [];
        copy.mGait = new();
        copy.MarkReached = null;
        copy.Listed = false;
        copy.Reset();
        return copy;
    }
}
