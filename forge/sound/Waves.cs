namespace Vorrelund.Forge;

/// <summary>Gives a wave's next sample; asked once for each, with the seconds since its start.</summary>
internal delegate float Wave(float seconds);

/// <summary>The kinds of layers. Track makes them rise and die away.</summary>
internal static class Waves
{
    private const float Rate = Track.Rate;

    private static readonly Partial[] sChime = [new(1, 1, 1), new(2, 0.35f, 0.45f), new(3, 0.12f, 0.3f), new(5.42f, 0.08f, 0.1f)];

    public static readonly Dictionary<string, Func<SoundLine, Course[], Chance, Wave>> All = new()
    {
        ["noise"] = Noise,
        ["tone"] = (line, pitches, _) => Partials(line, pitches[0], [new(1, 1, 1)]),
        ["saw"] = (line, pitches, _) => Partials(line, pitches[0], [.. Enumerable.Range(1, 24).Select(i => new Partial(i, 1f / i, 1))]),
        ["ring"] = Ring,
        ["chime"] = (line, pitches, _) => Partials(line, pitches[0], sChime),
        ["string"] = String,
        ["pad"] = Pad,
    };

    /// <summary>One of the tones that make up a sound: its pitch and gain beside the first one's, and how long it lasts beside the whole.</summary>
    private readonly record struct Partial(float Pitch, float Gain, float Lasts);

    private static Wave Noise(SoundLine line, Course[] range, Chance chance)
    {
        float glide = line.Value("glide", line.Value("for", 0.1f) / 7);
        float once = 0, twice = 0, below = 0;
        return seconds =>
        {
            float high = Filters.Share(range[^1].At(seconds, glide));
            once += high * (chance.Between(-1, 1) - once);
            twice += high * (once - twice);
            below += Filters.Share(range[0].At(seconds, glide)) * (twice - below);
            return twice - below;
        };
    }

    private static Wave Partials(SoundLine line, Course pitch, Partial[] partials)
    {
        float length = line.Value("for", 0.1f), glide = line.Value("glide", length / 7);
        double turns = 0;
        return seconds =>
        {
            float hertz = pitch.At(seconds, glide), sum = 0;
            turns += hertz / Rate;
            foreach (var partial in partials)
            {
                if (hertz * partial.Pitch > 18000) continue;
                float fade = partial.Lasts == 1 ? 1 : MathF.Exp(-6.9f * seconds / length * (1 / partial.Lasts - 1));
                sum += partial.Gain * fade * (float)Math.Sin(turns * partial.Pitch * Math.Tau);
            }
            return sum;
        };
    }

    /// <summary>Struck metal or wood: pitches that fit no scale, the higher ones softer and shorter.</summary>
    private static Wave Ring(SoundLine line, Course[] pitches, Chance chance)
    {
        var partials = pitches.Select((pitch, i) => new Partial(pitch.From / pitches[0].From, MathF.Pow(0.8f, i), MathF.Pow(0.75f, i)));
        return Partials(line, pitches[0], [.. partials]);
    }

    /// <summary>A plucked string: a burst of noise runs round in a ring as long as the note's period, and loses its highs on the way.</summary>
    private static Wave String(SoundLine line, Course[] pitches, Chance chance)
    {
        const float Softness = 0.4f;
        float hertz = pitches[0].From, period = Rate / hertz - Softness;
        float kept = MathF.Pow(0.001f, 1 / (hertz * line.Value("for", 2)));
        var ring = new float[(int)period + 2];
        float smooth = 0, pick = Filters.Share(600 + 3 * hertz);
        for (int i = 0; i < ring.Length; i++)
        {
            smooth += pick * (chance.Between(-1, 1) - smooth);
            ring[i] = smooth;
        }
        float mean = ring.Average();
        for (int i = 0; i < ring.Length; i++) ring[i] -= mean;

        int at = 0;
        float last = 0;
        return _ =>
        {
            float back = at - period + ring.Length;
            int first = (int)back;
            float part = back - first;
            float now = ring[first % ring.Length] * (1 - part) + ring[(first + 1) % ring.Length] * part;
            float sample = kept * ((1 - Softness) * now + Softness * last);
            last = now;
            ring[at] = sample;
            at = (at + 1) % ring.Length;
            return sample * 3;
        };
    }

    /// <summary>A soft choir of tones, each twice and a little apart, so that it breathes.</summary>
    private static Wave Pad(SoundLine line, Course[] pitches, Chance chance)
    {
        var tones = new List<Tone>();
        for (int i = 1; i <= 6; i++)
            foreach (float apart in (float[])[0.9985f, 1.0015f])
                tones.Add(new Tone(pitches[0].From * i * apart, 0.5f / MathF.Pow(i, 2.2f), chance.Next()));
        var all = tones.ToArray();
        return _ =>
        {
            double sum = 0;
            for (int i = 0; i < all.Length; i++) sum += all[i].Next();
            return (float)sum;
        };
    }

    /// <summary>A steady tone, as a pointer that turns by the same angle each time: much faster than asking for a sine.</summary>
    private struct Tone(float hertz, float gain, float turn)
    {
        private readonly double mCos = Math.Cos(hertz / Rate * Math.Tau), mSin = Math.Sin(hertz / Rate * Math.Tau);
        private double mX = gain * Math.Cos(turn * Math.Tau), mY = gain * Math.Sin(turn * Math.Tau);

        public double Next()
        {
            (mX, mY) = (mX * mCos - mY * mSin, mX * mSin + mY * mCos);
            return mY;
        }
    }
}
