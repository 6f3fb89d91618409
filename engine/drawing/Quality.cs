namespace Vorrelund.Engine;

/// What Game.FinePicture means to the renderer.
internal sealed record Quality(bool Fine, int Samples, int ShadowSize, float SmallestTriangle)
{
    private static readonly Quality sFine = new(true, 4, 2048, 3), sBold = new(false, 0, 1024, 8);

    public static Quality Now => Game.FinePicture ? sFine : sBold;
}
