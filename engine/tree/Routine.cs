namespace Vorrelund.Engine;

/// <summary>Work spread over frames. Each step yields the seconds to wait, 0 for the next frame. It ends when its node becomes inactive.</summary>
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
        if (!mStepping) Leave();
    }

    internal void Step(float dt)
    {
        if (Ended) return;
        mWait -= dt;
        if (mWait > 0) return;
        mStepping = true;
        bool more = false;
        try { more = mSteps.MoveNext(); }
        catch (Exception error) { Log.Failed($"the routine {mSteps}", error); }
        mStepping = false;

        if (Ended) Leave();
        else if (more) mWait = mSteps.Current;
        else Stop();
    }

    /// <summary>Ends the steps, so that their own "finally" runs now.</summary>
    private void Leave()
    {
        try { mSteps.Dispose(); }
        catch (Exception error) { Log.Failed($"the end of the routine {mSteps}", error); }
    }
}

public sealed partial class Node
{
    private List<Routine>? mRoutines;

    /// <summary>The first step runs at once, the next ones after the updates of the frames to come.</summary>
    public Routine Run(IEnumerable<float> steps)
    {
        var routine = new Routine(steps);
        if (ActiveInScene) routine.Step(0);
        if (!ActiveInScene) routine.Stop();
        if (routine.Ended) return routine;

        mRoutines ??= [];
        mRoutines.RemoveAll(known => known.Ended);
        mRoutines.Add(routine);
        Game.Current.Single<RoutineList>().Add(routine);
        return routine;
    }

    private void EndRoutines()
    {
        var ending = mRoutines;
        mRoutines = null;
        ending?.ForEach(routine => routine.Stop());
    }
}

/// <summary>All routines of a game, in the order in which they began.</summary>
internal sealed class RoutineList
{
    private readonly List<Routine> mRoutines = [];

    public void Add(Routine routine) => mRoutines.Add(routine);

    public void Step(float dt)
    {
        int count = mRoutines.Count;        // those that begin meanwhile have had their first step
        for (int i = 0; i < count; i++) mRoutines[i].Step(dt);
        mRoutines.RemoveAll(routine => routine.Ended);
    }
}
