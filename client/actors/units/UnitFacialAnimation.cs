namespace Vorrelund;

/// <summary>Faces that are a picture blink by changing it.</summary>
public class UnitFacialAnimation
{
    public enum State { None, Idle, Blink }

    public static readonly float BlinkInterval = 0.015f;

    /// <summary>Open, half closed, closed, and back.</summary>
    private static readonly string[] sBlink = ["", "_2", "_3", "_2", ""];

    private readonly Mesh? mFace;
    private readonly Texture[] mBlink = [];
    private State mState;
    private int mBlinkFrame;
    private float mBlinkDelta;

    /// <summary>The face is the part of the body that is named like its picture.</summary>
    public UnitFacialAnimation(CharacterSkinData skin, Node entity)
    {
        mFace = entity.All<Mesh>().FirstOrDefault(mesh => mesh.Node.Name.Contains(skin.mEye));
        if (mFace == null) return;
        mBlink = [.. sBlink.Select(frame => Utility.GetAsset<Texture>(AssetBundleNames.Unit, skin.mEye + frame))];
        mState = State.Idle;
    }

    public State GetState() => mState;

    public void Blink()
    {
        if (mState != State.Idle) return;
        mState = State.Blink;
        ApplyBlinkFrame(0);
    }

    /// <summary>Advances a blink by one picture at most, however long the frame took.</summary>
    public void Update(float deltaTime)
    {
        if (mState != State.Blink) return;
        mBlinkDelta += deltaTime;
        if (mBlinkDelta <= BlinkInterval) return;
        if (mBlinkFrame + 1 < mBlink.Length) ApplyBlinkFrame(mBlinkFrame + 1);
        else mState = State.Idle;
    }

    private void ApplyBlinkFrame(int frame)
    {
        (mBlinkFrame, mBlinkDelta) = (frame, 0);
        mFace!.Texture = mBlink[frame];
    }
}
