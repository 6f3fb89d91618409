namespace Vorrelund.Forge;

/// How loud a sound is to the ear, in LUFS: weighted as in ITU-R BS.1770, but over the loudest 0.2 seconds, since most sounds are short.
internal static class Loudness
{
    private const int Window = Track.Rate / 5;

    public static float Of(params float[][] channels)
    {
        var power = new double[channels[0].Length];
        foreach (var channel in channels)
        {
            var treble = new Biquad(1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585);
            var bass = new Biquad(1, -2, 1, -1.99004745483398, 0.99007225036621);
            for (int i = 0; i < channel.Length; i++) power[i] += Math.Pow(bass.Next(treble.Next(channel[i])), 2);
        }

        // A shorter sound counts as followed by silence.
        double sum = 0, most = 1e-10;
        for (int i = 0; i < power.Length; i++)
        {
            sum += power[i] - (i >= Window ? power[i - Window] : 0);
            most = Math.Max(most, sum);
        }
        return (float)(10 * Math.Log10(most / Window) - 0.691);
    }
}
