using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>
/// The sky, its light and the air below it, for the cameras that see its layer. The glow of the low sun lies along its node's Forward.
/// Colours are linear light.
/// </summary>
internal sealed class Sky : Component
{
    public Vector3 Zenith = new(0.2f, 0.35f, 0.6f), Horizon = new(0.75f, 0.8f, 0.85f), Glow = new(1, 0.6f, 0.3f);

    /// <summary>What falls on things from above and, off the ground, from below; and on their edges.</summary>
    public Vector3 Above = new(0.33f, 0.4f, 0.55f), Below = new(0.27f, 0.2f, 0.13f), Rim = new(0.16f, 0.18f, 0.2f);

    /// <summary>What stands on these layers gets more light, from the camera and on its edges, so that one finds it in any shade.</summary>
    public uint Featured;
    public Vector3 Spotlight, Halo;

    /// <summary>How much fog a unit of air holds, and from what distance on.</summary>
    public float Fog, FogFrom;

    /// <summary>How high the ground lies: shadows fall there, and smoke thins out.</summary>
    public float Ground;
    public float Stars, Clouds = 0.75f;
    public float Exposure = 0.78f, Vignette = 0.32f, Bloom = 0.14f;

    /// <summary>The evening's sky: cold light from above, a warm rim, stars.</summary>
    public static Sky Dusk() => new()
    {
        Zenith = new(0.018f, 0.045f, 0.13f), Horizon = new(0.17f, 0.15f, 0.24f), Glow = new(1.9f, 0.62f, 0.16f),
        Above = new(0.15f, 0.19f, 0.36f), Below = new(0.08f, 0.07f, 0.09f), Rim = new(0.9f, 0.42f, 0.28f),
        Fog = 0.0048f, FogFrom = 34, Stars = 0.5f, Exposure = 1, Vignette = 0.5f, Bloom = 0.38f,
    };

    /// <summary>The sky for views of a single model: soft light from all sides, nothing in the air.</summary>
    public static Sky Studio() => new()
    {
        Above = new(0.62f, 0.7f, 0.85f), Below = new(0.38f, 0.33f, 0.3f), Rim = new(0.8f, 0.85f, 1), Exposure = 0.92f, Vignette = 0, Bloom = 0.06f,
    };

    internal override void OnStarted() => Game.Current.Single<Scenery>().Skies.Add(this);
    protected override void OnStopped() => Game.Current.Single<Scenery>().Skies.Remove(this);
    internal override Component Copy() => Same<Sky>();
}
