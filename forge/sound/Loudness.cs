namespace Vorrelund.Forge;

/// <summary>
/// How loud a sound is to the ear, in LUFS: weighted as in ITU-R BS.1770, but over the loudest 0.2 seconds, since most sounds are short.
/// </summary>
internal static class Loudness
{
    private const int Window = Track.Rate / 5;

    public static float Of(params float[][] channels) => OfPower(LoudestPower(channels, Window));

    public static float OfPower(double power) => (float)(10 * Math.Log10(power) - 0.691);

    /// <summary>The highest mean power in any window of this many samples.</summary>
    public static double LoudestPower(float[][] channels, int window)
    {
        // A shorter sound counts as followed by silence.
        var power = Weigh(channels);
        double sum = 0, most = 1e-10;
        for (int i = 0; i < power.Length; i++)
        {
            sum += power[i] - (i >= window ? power[i - window] : 0);
            most = Math.Max(most, sum);
        }
        return most / window;
    }

    /// <summary>The power of each sample as the ear feels it, of all channels together.</summary>
    public static double[] Weigh(params float[][] channels)
    {
        var power = new double[channels[0].Length];
        foreach (var channel in channels)
        {
            var treble = new Biquad(1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585);
            var bass = new Biquad(1, -2, 1, -1.99004745483398, 0.99007225036621);
            for (int i = 0; i < channel.Length; i++) power[i] += Math.Pow(bass.Next(treble.Next(channel[i])), 2);
        }
        return power;
    }
}
