namespace Vorrelund.Engine;

/// Work spread over frames. Each step yields the seconds to wait, 0 for the next frame. It ends when its node rests.
public sealed class Routine
{
    private readonly IEnumerator<float> mSteps;
    private float mWait;
    private bool mStepping;

    internal Routine(IEnumerable<float> steps) => mSteps = steps.GetEnumerator();

    internal bool Ended { get; private set; }

    public void Stop()
    {
        if (Ended) return;
        Ended = true;
        if (!mStepping) mSteps.Dispose();
    }

    internal void Step(float dt)
    {
        if (Ended) return;
        mWait -= dt;
        if (mWait > 0) return;
        mStepping = true;
        bool more = false;
        try { more = mSteps.MoveNext(); }
        catch (Exception error) { Log.Failed("a routine", error); }
        mStepping = false;

        if (Ended) mSteps.Dispose();
        else if (more) mWait = mSteps.Current;
        else Stop();
    }
}

public sealed partial class Node
{
    private List<Routine>? mRoutines;

    /// The first step runs at once, the next ones after the updates of the frames to come.
    public Routine Run(IEnumerable<float> steps)
    {
        var routine = new Routine(steps);
        if (!ActiveInScene)
        {
            routine.Stop();
            return routine;
        }
        routine.Step(0);
        if (routine.Ended || !ActiveInScene) { routine.Stop(); return routine; }
        if (mRoutines == null || mRoutines.Count == 0) Game.Current.Single<RoutineList>().Hosts.Add(this);
        (mRoutines ??= []).Add(routine);
        return routine;
    }

    internal void StepRoutines(float dt)
    {
        for (int i = 0; mRoutines != null && i < mRoutines.Count; i++) mRoutines[i].Step(dt);
        mRoutines?.RemoveAll(routine => routine.Ended);
    }

    internal bool HasRoutines => mRoutines is { Count: > 0 };

    private void EndRoutines()
    {
        var ending = mRoutines;
        mRoutines = null;
        ending?.ForEach(routine => routine.Stop());
    }
}

/// The nodes of a game that have routines, in the order in which they got their first one.
internal sealed class RoutineList
{
    public readonly List<Node> Hosts = [];

    public void Step(float dt)
    {
        int count = Hosts.Count;
        for (int i = 0; i < count; i++) Hosts[i].StepRoutines(dt);
        Hosts.RemoveAll(host => !host.HasRoutines);
    }
}
