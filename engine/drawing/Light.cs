namespace Vorrelund.Engine;

/// <summary>Without a reach it is a sun: it shines along its node's Forward. With one it is a lamp that shines all round.</summary>
public sealed class Light : Component
{
    public Color Color { get; set; } = Color.White;
    public float Brightness { get; set; } = 1;

    /// <summary>How dark its shadows are: 0 for none, 1 for black. Only the brightest sun throws them.</summary>
    public float Shadow { get; set; }
    public uint Layers { get; set; } = uint.MaxValue;

    internal float Reach { get; set; }

    /// <summary>0 burns steadily, 1 like a fire in the wind.</summary>
    internal float Flicker { get; set; }

    internal override void OnStarted() => Game.Current.Single<Scenery>().Lights.Add(this);
    protected override void OnStopped() => Game.Current.Single<Scenery>().Lights.Remove(this);
    internal override Component Copy() => Same<Light>();
}
