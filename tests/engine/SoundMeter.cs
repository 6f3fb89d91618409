namespace Vorrelund.Tests;

/// <summary>Measures a recording as broadcasters do, after ITU-R BS.1770.</summary>
internal static class SoundMeter
{
    private const int Rate = Mixer.Rate, Moment = Rate * 4 / 10, Step = Rate / 10;

    /// <summary>In LUFS, over moments of 0.4 s, four of which overlap. Silence does not count, nor does what is 10 LU softer than the rest.</summary>
    public static float Loudness(Ear ear)
    {
        double[] power = Forge.Loudness.Weigh([.. ear.Left], [.. ear.Right]);
        double[] moments = [.. Enumerable.Range(0, (power.Length - Moment) / Step + 1).Select(i => power[(i * Step)..(i * Step + Moment)].Average())];
        float withoutSilence = MeanAbove(-70);
        return MeanAbove(withoutSilence - 10);

        float MeanAbove(float gate)
            => Forge.Loudness.OfPower(moments.Where(moment => Forge.Loudness.OfPower(moment) > gate).DefaultIfEmpty(1e-10).Average());
    }

    /// <summary>Of the loudest 0.4 s, in LUFS.</summary>
    public static float LoudestMoment(Ear ear) => Forge.Loudness.OfPower(Forge.Loudness.LoudestPower([[.. ear.Left], [.. ear.Right]], Moment));

    /// <summary>
    /// The highest level between the samples too, in dB of full scale: so high does the signal swing when a device has made a sound of it.
    /// </summary>
    public static float TruePeak(Ear ear)
    {
        double peak = Math.Max(Between(ear.Left), Between(ear.Right));
        return (float)(20 * Math.Log10(peak));

        static double Between(List<float> samples)
        {
            double peak = samples.Max(MathF.Abs), nearPeak = peak / 2;
            for (int i = Reach; i < samples.Count - Reach; i++)
            {
                if (Math.Max(Math.Abs(samples[i]), Math.Abs(samples[i + 1])) < nearPeak) continue;
                foreach (var weights in sBetween)
                {
                    double level = 0;
                    for (int tap = 0; tap < weights.Length; tap++) level += weights[tap] * samples[i - Reach + 1 + tap];
                    peak = Math.Max(peak, Math.Abs(level));
                }
            }
            return peak;
        }
    }

    /// <summary>So many samples on either side tell a level between two.</summary>
    private const int Reach = 12;

    /// <summary>
    /// For a quarter, a half and three quarters of the way from one sample to the next: what each neighbour adds to the level there.
    /// </summary>
    private static readonly double[][] sBetween = [.. new[] { 0.25, 0.5, 0.75 }.Select(part =>
        Enumerable.Range(1 - Reach, 2 * Reach).Select(neighbour => Weight(neighbour - part)).ToArray())];

    /// <summary>A sinc, faded out towards the ends.</summary>
    private static double Weight(double away) => Math.Sin(Math.PI * away) / (Math.PI * away) * Math.Pow(Math.Cos(Math.PI / 2 * away / Reach), 2);
}
