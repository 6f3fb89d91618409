namespace Vorrelund;

/// Lets its node and all below it show through walls and trees, in a flat colour. A colour for one frame wins over flashing, and that over
/// the steady one.
public class Occluded : Component
{
    private readonly List<Mesh> mMeshes = [];
    private bool mMeshesDirty = true;
    private Color? mCurrentColor;

    private Color mOnceColor = new(255, 0, 0), mConstantColor = new(255, 235, 4);
    private Color mFlashingColorMin = new(0, 255, 255, 0), mFlashingColorMax = new(0, 255, 255);
    private bool mFlashing, mOccluder;
    private float mFlashingFreq = 2;

    /// The strength of the steady colour, from 0 to 1, and the seconds that a whole fade takes.
    private float mTransitionValue, mTransitionTarget, mTransitionTime;

    // ---------- for one frame

    public bool once { get; set; }

    public void On() => once = true;
    public void On(Color color) => (mOnceColor, once) = (color, true);
    public void OnParams(Color color) => mOnceColor = color;

    // ---------- flashing, so many times a second

    public void FlashingParams(Color color1, Color color2, float freq)
        => (mFlashingColorMin, mFlashingColorMax, mFlashingFreq) = (color1, color2, freq);
    public void FlashingOn() => mFlashing = true;
    public void FlashingOn(float freq) => FlashingOn(mFlashingColorMin, mFlashingColorMax, freq);
    public void FlashingOn(Color color1, Color color2) => FlashingOn(color1, color2, mFlashingFreq);

    public void FlashingOn(Color color1, Color color2, float freq)
    {
        FlashingParams(color1, color2, freq);
        FlashingOn();
    }

    public void FlashingOff() => mFlashing = false;
    public void FlashingSwitch() => mFlashing = !mFlashing;

    // ---------- steady, fading in and out within so many seconds

    public void ConstantParams(Color color) => mConstantColor = color;
    public void ConstantOn(float time) => Fade(1, time);
    public void ConstantOff(float time) => Fade(0, time);
    public void ConstantSwitch(float time) => Fade(1 - mTransitionTarget, time);

    public void ConstantOn(Color color, float time)
    {
        ConstantParams(color);
        ConstantOn(time);
    }

    public void ConstantOnImmediate() => mTransitionValue = mTransitionTarget = 1;
    public void ConstantOffImmediate() => mTransitionValue = mTransitionTarget = 0;
    public void ConstantSwitchImmediate() => mTransitionValue = mTransitionTarget = 1 - mTransitionTarget;

    public void ConstantOnImmediate(Color color)
    {
        ConstantParams(color);
        ConstantOnImmediate();
    }

    private void Fade(float target, float time) => (mTransitionTarget, mTransitionTime) = (target, MathF.Max(time, 0));

    /// All three.
    public void Off()
    {
        (once, mFlashing) = (false, false);
        ConstantOffImmediate();
    }

    // ---------- hiding others: only noted, since everything solid does

    public bool IsOccluder() => mOccluder;
    public void OccluderOn() => mOccluder = true;
    public void OccluderOff() => mOccluder = false;
    public void OccluderSwitch() => mOccluder = !mOccluder;

    // ---------- its meshes

    /// After models below it have come or gone.
    public void ReinitMaterials(bool immediately)
    {
        mMeshesDirty = true;
        if (immediately) Show(mCurrentColor);
    }

    /// Its meshes are as they were without it.
    public void Die() => Node.Remove(this);

    protected override void LateUpdate(float dt)
    {
        mTransitionValue = MathHelper.MoveTowards(mTransitionValue, mTransitionTarget, mTransitionTime > 0 ? dt / mTransitionTime : 1);
        Show(ChooseColor());
        once = false;
    }

    protected override void OnStopped()
    {
        Off();
        Show(null);
        mMeshesDirty = true;
    }

    private Color? ChooseColor()
    {
        if (once) return mOnceColor;
        if (mFlashing) return Color.Mix(mFlashingColorMin, mFlashingColorMax, 0.5f + 0.5f * (float)Math.Sin(Game.Time * mFlashingFreq * Math.Tau));
        return mTransitionValue > 0 ? mConstantColor with { A = (byte)(mConstantColor.A * mTransitionValue) } : null;
    }

    private void Show(Color? color)
    {
        if (!mMeshesDirty && color == mCurrentColor) return;
        if (mMeshesDirty)
        {
            foreach (var mesh in mMeshes) mesh.Silhouette = null;
            mMeshes.Clear();
            mMeshes.AddRange(Node.All<Mesh>().Where(IsOwn));
        }
        (mMeshesDirty, mCurrentColor) = (false, color);
        foreach (var mesh in mMeshes) mesh.Silhouette = color;
    }

    /// Not its shadow on the ground, no effect, and nothing that has a silhouette of its own.
    private bool IsOwn(Mesh mesh)
    {
        for (var node = mesh.Node; node != Node; node = node.Parent!)
            if (node.Find<Occluded>() != null || node.Find<OccludedBlocker>() != null) return false;
        return mesh.Material != "Shadow";
    }
}
