using System.Collections;

namespace Vorrelund;

/// <summary>
/// Plays scripted sequences such as "show an effect, wait, pop the title", one step in each Update.
/// A state is a method with yields: another state runs first, Pause waits for Resume, all else only ends the step.
/// </summary>
public class StateMachine
{
    public enum InnerState { OnEnter, OnUpdate, OnPolling, OnExit, Pause }

    private readonly Stack<IEnumerator> mExecutingStates = [];
    private readonly Queue<IEnumerable> mStateQueue = [];
    private readonly Queue<object?> mUserData = [];
    private bool mPaused;

    /// <summary>Queues a state, which starts when all before it have ended.</summary>
    public void PushState(IEnumerable state) => mStateQueue.Enqueue(state);

    public void Update()
    {
        if (mPaused) return;
        if (mExecutingStates.TryPeek(out var state)) Step(state);
        else if (mStateQueue.TryDequeue(out var next)) mExecutingStates.Push(next.GetEnumerator());
    }

    private void Step(IEnumerator state)
    {
        bool more = state.MoveNext();
        if (!mExecutingStates.TryPeek(out var current) || current != state) return;    // it cleared the machine

        if (!more) mExecutingStates.Pop();
        else if (state.Current is InnerState.Pause) mPaused = true;
        else if (state.Current is IEnumerable nested) mExecutingStates.Push(nested.GetEnumerator());
    }

    public void Pause() => mPaused = true;
    public bool IsPause() => mPaused;

    /// <summary>Continues, with data for the state that waits.</summary>
    public void Resume(params object?[] userData)
    {
        mPaused = false;
        foreach (var data in userData) mUserData.Enqueue(data);
    }

    /// <summary>The oldest data that Resume has brought, or null.</summary>
    public object? PopUserData() => mUserData.TryDequeue(out var data) ? data : null;

    /// <summary>Forgets all states; a paused machine stays paused.</summary>
    public void Clear()
    {
        mExecutingStates.Clear();
        mStateQueue.Clear();
        mUserData.Clear();
    }

    public bool Idle() => mExecutingStates.Count == 0 && mStateQueue.Count == 0;
    public bool Busy() => !Idle();
}
