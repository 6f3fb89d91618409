namespace Vorrelund.Engine;

/// What Game.FinePicture means to the renderer.
internal sealed record Quality(bool Fine, int Samples, int ShadowSize)
{
    private static readonly Quality sFine = new(true, 4, 2048), sBold = new(false, 0, 1024);

    public static Quality Now => Game.FinePicture ? sFine : sBold;
}
