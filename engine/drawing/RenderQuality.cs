namespace Vorrelund.Engine;

/// <summary>What Game.FinePicture means to the renderer.</summary>
internal sealed record RenderQuality(bool Fine, int Samples, int ShadowSize, Detail Seen, Detail InShadow)
{
    private static readonly RenderQuality sFine = new(true, 4, 2048, new Detail(2, 1), new Detail(16, 8));
    private static readonly RenderQuality sLow = new(false, 0, 1024, new Detail(14, 4, Near: 5000), new Detail(40, 350));

    public static RenderQuality Now => Game.FinePicture ? sFine : sLow;
}

/// <summary>
/// How many pixels a triangle and a whole thing must cover to be worth drawing. What covers more than Near keeps all its triangles.
/// </summary>
internal readonly record struct Detail(float Triangle, float Thing, float Near = float.MaxValue);
