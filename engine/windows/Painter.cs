namespace Vorrelund.Engine;

/// Draws the canvas over the finished picture of the world.
internal sealed class Painter
{
    /// The size in pixels; blurredScene is the texture behind glass, or 0 at the bold level.
    public void Draw(int width, int height, uint blurredScene) { }
}
