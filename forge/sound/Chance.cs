namespace Vorrelund.Forge;

/// <summary>Random numbers that are the same in each build.</summary>
internal sealed class Chance
{
    private uint mState = 1;

    /// <summary>A number from 0 to 1.</summary>
    public float Next()
    {
        mState ^= mState << 13;
        mState ^= mState >> 17;
        mState ^= mState << 5;
        return mState / 4294967296f;
    }

    public float Between(float low, float high) => low + (high - low) * Next();
}
