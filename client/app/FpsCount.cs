namespace Vorrelund;

/// Shows in its text how many frames a second the game draws.
public class FpsCount : Component
{
    private int mFrames, mFrameNumber;
    private double mLastUpdate = double.NaN;
    private float mFps;

    protected override void Update(float dt)
    {
        mFrameNumber++;
        if (double.IsNaN(mLastUpdate))
        {
            mLastUpdate = Game.RealTime;
            return;
        }
        mFrames++;
        double passed = Game.RealTime - mLastUpdate;
        if (passed > 0.25 && mFrames > 10)
        {
            mFps = (float)(mFrames / passed);
            (mLastUpdate, mFrames) = (Game.RealTime, 0);
        }
        if (mFrameNumber % 30 == 0) Node.Get<Text>().Content = mFps.ToText("0.0") + "fps";
    }
}
