/*
 * Counts its own updates against the real clock and works out a new rate once a window exceeds
 * both 0.25 seconds and 10 frames: 16 frames in 0.32 seconds give 50.
 */
namespace Vorrelund;

/// <summary>Shows in its text how many frames a second the game draws.</summary>
public class FpsCount : Component
{
    private int frames, mFrameNumber;
    private double lastUpdate = double.NaN;
    private float fps;

    protected override void Update(float dt)
    {
        mFrameNumber++;
        // The first update only starts the clock; its frame is not counted in frames.
        if (double.IsNaN(lastUpdate))
        {
            lastUpdate = Game.RealTime;
            return;
        }
        frames++;
        double passed = Game.RealTime - lastUpdate;
        if (passed > 0.25 && frames > 10)
        {
            fps = (float)(frames / passed);
            (lastUpdate, frames) = (Game.RealTime, 0);
        }
        if (mFrameNumber % 30 == 0) Node.Get<Text>().Content = fps.ToText("0.0") + "fps";
    }
}
