namespace Vorrelund.Engine;

public sealed class Animator : Component
{
    public AnimationGraph? Graph { get; set; }
    public void Set(string name, bool value) { }
    public void Set(string name, int value) { }
    public void Trigger(string name) { }

    /// Needs no graph; begins anew.
    public void Play(string clip) { }

    /// A mark in a clip, such as a foot coming down.
    public event Action<string>? MarkReached;

    /// Also while no camera sees it.
    public bool AlwaysMoves { get; set; }

    private void Reach(string mark) => MarkReached?.Invoke(mark);
}

public sealed class AnimationGraph
{
    internal static AnimationGraph Read(string name, string text) => new();
}

internal sealed class Poses
{
    public void Step(float dt) { }
}
