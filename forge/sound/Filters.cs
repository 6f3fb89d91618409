namespace Vorrelund.Forge;

/// <summary>Changes a signal sample by sample.</summary>
internal delegate float Filter(float sample);

internal static class Filters
{
    /// <summary>How far a simple filter of this pitch follows its input in one sample.</summary>
    public static float Share(float hertz) => 1 - MathF.Exp(-MathF.Tau * hertz / Track.Rate);

    /// <summary>A filter that keeps what lies between two pitches.</summary>
    public static Filter Cut(float low, float high)
    {
        float once = 0, twice = 0, below = 0;
        return sample =>
        {
            once += Share(high) * (sample - once);
            twice += Share(high) * (once - twice);
            below += Share(low) * (twice - below);
            return twice - below;
        };
    }

    /// <summary>
    /// Adds the echo of a room, whose power is gain x gain of the sound's: rings of different lengths, in which it runs round and grows duller,
    /// then smeared until no single echo is heard.
    /// </summary>
    public static Filter Room(float seconds, float gain, int ear)
    {
        int[] walls = [1214, 1293, 1390, 1476, 1548, 1623, 1695, 1760], smears = [605, 480, 371, 245];
        int apart = 25 * ear;
        var rings = walls.Select(length => new Ring(length + apart, MathF.Pow(0.001f, length / (seconds * Track.Rate)))).ToArray();
        var smearing = smears.Select(length => new Ring(length + apart, 0.5f)).ToArray();
        float level = MathF.Sqrt(rings.Average(ring => ring.Loss) / rings.Length);
        return sample =>
        {
            float echo = 0;
            foreach (var ring in rings) echo += ring.Echo(sample);
            echo *= level;
            foreach (var ring in smearing) echo = ring.Smear(echo);
            return sample + echo * gain;
        };
    }

    private sealed class Ring(int length, float kept)
    {
        private readonly float[] mSamples = new float[length];
        private int mAt;
        private float mDull;

        /// <summary>The share of its power that the echo loses in each round.</summary>
        public float Loss => 1 - kept * kept;

        public float Echo(float sample)
        {
            float back = mSamples[mAt];
            mDull += 0.7f * (back - mDull);
            Write(sample + mDull * kept);
            return back;
        }

        public float Smear(float sample)
        {
            float smeared = mSamples[mAt] - sample * kept;
            Write(sample + smeared * kept);
            return smeared;
        }

        private void Write(float sample)
        {
            mSamples[mAt] = sample;
            mAt = (mAt + 1) % mSamples.Length;
        }
    }
}

/// <summary>A filter of second order.</summary>
internal sealed class Biquad(double b0, double b1, double b2, double a1, double a2)
{
    private double mOld, mOlder;

    public double Next(double x)
    {
        double y = b0 * x + mOld;
        mOld = b1 * x - a1 * y + mOlder;
        mOlder = b2 * x - a2 * y;
        return y;
    }
}
