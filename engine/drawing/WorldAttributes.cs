namespace Vorrelund.Engine;

/// What templates say about things in the world.
internal static class WorldAttributes
{
    public static readonly Vocabulary Words = new()
    {
        { "camera", () => new Camera() },
        { "light", () => new Light() },
        { "particles", () => new Particles() },
        { "trail", () => new Trail() },
        { "line", () => new Line() },
    };
}
