namespace Vorrelund.Tests;

/// <summary>What the sound device would have played: the game's frames and the device's requests in turn, as fast as the machine can.</summary>
internal sealed class Ear
{
    private readonly Game mGame;
    private readonly Mixer mMixer;
    private readonly float[] mBuffer = new float[1024];

    public Ear(Game game)
    {
        mGame = game;
        mMixer = game.Single<Mixer>();
        mMixer.Mix(mBuffer);
    }

    public List<float> Left { get; } = [];
    public List<float> Right { get; } = [];

    /// <summary>The last level of each ear. Of a clip that is one constant value, this is the strength.</summary>
    public (float Left, float Right) Now => (Left[^1], Right[^1]);

    public void Listen(float seconds, Action<int>? eachFrame = null)
    {
        for (int frame = 0; frame < (int)MathF.Round(seconds * 60); frame++)
        {
            eachFrame?.Invoke(frame);
            mGame.Frames(1);
            Record(Mixer.Rate / 60);
        }
    }

    /// <summary>For who steps the game himself: so many samples of each ear.</summary>
    public void Record(int samples)
    {
        for (int left = samples; left > 0; left -= 512)
        {
            var part = mBuffer.AsSpan(0, Math.Min(left, 512) * 2);
            mMixer.Mix(part);
            for (int i = 0; i < part.Length; i += 2)
            {
                Left.Add(part[i]);
                Right.Add(part[i + 1]);
            }
        }
    }

    /// <summary>The highest peak above 5 kHz since the given moment, in dB: a click, when all that plays is a low tone.</summary>
    public float Splash(float from)
    {
        var first = new HighPass();
        var second = new HighPass();
        double most = 1e-9;
        for (int i = Math.Max(0, (int)(from * Mixer.Rate) - 4800); i < Left.Count; i++)
        {
            double high = Math.Abs(second.Next(first.Next(Left[i])));
            if (i >= from * Mixer.Rate) most = Math.Max(most, high);
        }
        return (float)(20 * Math.Log10(most));
    }

    /// <summary>A filter that lets pass only what lies above 5 kHz.</summary>
    private sealed class HighPass
    {
        private double mOld, mOlder;

        public double Next(double x)
        {
            double y = 0.6244 * x + mOld;
            mOld = -1.2488 * x + 1.1042 * y + mOlder;
            mOlder = 0.6244 * x - 0.3934 * y;
            return y;
        }
    }
}
