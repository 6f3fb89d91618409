namespace Vorrelund.Forge;

/// Random numbers that are the same in each build.
internal sealed class Chance
{
    private uint mState = 1;

    /// A number from 0 to 1.
    public float Next()
    {
        mState ^= mState << 13;
        mState ^= mState >> 17;
        mState ^= mState << 5;
        return mState / 4294967296f;
    }

    public float Between(float low, float high) => low + (high - low) * Next();
}
