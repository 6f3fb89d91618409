/*
 * Keeps two fixed presets and picks one by Game.FinePicture at every read, so a change shows at
 * once.
 */
namespace Vorrelund.Engine;

/// What Game.FinePicture means to the renderer.
internal sealed record Quality(bool Fine, int Samples, int ShadowSize, float SmallestTriangle, float SmallestInShadow)
{
    private static readonly Quality sFine = new(true, 4, 2048, 2, 16), sBold = new(false, 0, 1024, 6, 20);

    public static Quality Now => Game.FinePicture ? sFine : sBold;
}
