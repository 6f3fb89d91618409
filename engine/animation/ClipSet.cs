namespace Vorrelund.Engine;

/// <summary>The clips of a model, and the indices of the bones that they move.</summary>
internal sealed class ClipSet
{
    private readonly Dictionary<string, Clip> mClips = new(StringComparer.OrdinalIgnoreCase);

    public static ClipSet None { get; } = new() { Rotated = [], Moved = [], Scaled = [] };

    public required int[] Rotated, Moved, Scaled;

    /// <summary>
    /// Begins by itself when a copy of the model enters the scene: the first looping one, or one named "Start", such as a chest's opening.
    /// </summary>
    public Clip? Default { get; private set; }

    public Clip? Find(string name) => mClips.GetValueOrDefault(name);

    public void Add(Clip clip)
    {
        mClips[clip.Name] = clip;
        if (clip.Loops || clip.Name == "Start") Default ??= clip;
    }

    public Pose NewPose() => new(Rotated.Length, Moved.Length, Scaled.Length);
}
