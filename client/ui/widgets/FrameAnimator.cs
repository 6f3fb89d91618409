namespace Vorrelund;

/// <summary>Plays a row of pictures on a child of its node, which it shows only while it plays.</summary>
public class FrameAnimator : Component
{
    private Texture[] mFrames = [];
    private float mFrameInterval, mDelta;
    private bool mLoop, mPlaying;
    private int mFrame;
    private Image mAnimator = null!;

    /// <summary>Adds an animation of the sprites NAME_0, NAME_1 ... of the windows' bundle. It waits for SetPlaying.</summary>
    public static FrameAnimator Add(Node node, string name, int count, float frameInterval, bool loop)
    {
        var animator = node.Add(new FrameAnimator());
        var frames = Enumerable.Range(0, count).Select(i => Utility.GetAsset<Texture>(AssetBundleNames.GUI, $"{name}_{i}"));
        animator.Setup([.. frames], frameInterval, loop);
        return animator;
    }

    /// <summary>The running figure that shows that the game is waiting for something.</summary>
    public static FrameAnimator AddRunner(Node node)
    {
        var runner = Add(node, "VL_UI_Effect_Run", 6, 0.0667f, loop: true);
        runner.SetPlaying(true);
        return runner;
    }

    /// <summary>The burst of light that comes with something new. It plays at once.</summary>
    public static FrameAnimator AddBurst(Node node)
    {
        var burst = Add(node, "VL_UI_RewardNotify_Effect", 16, 0.0625f, loop: false);
        burst.GetAnimator().Node.Size = new Vector2(1000, 480);
        burst.SetPlaying(true);
        return burst;
    }

    public void Setup(Texture[] frames, float frameInterval, bool loop)
    {
        (mFrames, mFrameInterval, mLoop) = (frames, frameInterval, loop);
        mAnimator = new Node("Animator", Node) { TakesPointer = false }.Add(new Image { Enabled = false });
        if (frames.Length == 0) return;
        mAnimator.Node.Size = frames[0].Size;
        SwitchFrame();
    }

    public void SetPlaying(bool playing) => mAnimator.Enabled = mPlaying = playing;
    public bool IsPlaying() => mPlaying;

    /// <summary>The image that shows the pictures, to give it another size or place.</summary>
    public Image GetAnimator() => mAnimator;

    public void Reset()
    {
        (mFrame, mDelta) = (0, 0);
        if (mPlaying) SwitchFrame();
    }

    protected override void Update(float dt)
    {
        if (!mPlaying || mFrames.Length == 0) return;
        mDelta += dt;
        if (mDelta <= mFrameInterval) return;
        mDelta = 0;
        mFrame = (mFrame + 1) % mFrames.Length;
        SwitchFrame();
        if (mFrame == 0 && !mLoop) SetPlaying(false);
    }

    private void SwitchFrame() => mAnimator.Sprite = mFrames[mFrame];
}
