namespace Vorrelund.Forge;

/// <summary>A sound while it is made: both ears, 48,000 samples a second.</summary>
internal sealed class Track
{
    public const int Rate = 48000;
    private const float LongestTail = 8;

    private readonly Chance mChance = new();
    private readonly bool mWide;

    /// <summary>
    /// Loop is the length of a loop, or 0 for a sound that ends. In a wide track a room sounds different in each ear;
    /// sounds from a place in the world are not wide and have one channel.
    /// </summary>
    public Track(float loop, bool wide)
    {
        mWide = wide;
        Loops = loop > 0;
        Left = new float[(int)((Loops ? loop : LongestTail) * Rate)];
        Right = new float[Left.Length];
    }

    public bool Loops { get; }
    public float[] Left { get; private set; }
    public float[] Right { get; private set; }

    /// <summary>Adds a layer, or changes what is there so far.</summary>
    public void Add(SoundLine line)
    {
        float gain = line.Value("gain", 1);
        switch (line.Kind)
        {
            case "drive": Change(_ => sample => MathF.Tanh(sample * gain)); break;
            case "cut": Change(_ => Filters.Cut(line.Pitches[0].From, line.Pitches[^1].From)); break;
            case "room": Change(ear => Filters.Room(line.Value("for", 1), gain, mWide ? ear : 0)); break;
            case "echo": Echo(line.Value("at", 0.1f), gain); break;
            default: Play(line); break;
        }
    }

    private void Play(SoundLine line)
    {
        if (!Waves.All.TryGetValue(line.Kind, out var wave)) throw line.Source.Wrong($"\"{line.Kind}\" is no kind of sound");
        if (line.Pitches.Length == 0 && line.Notes.Count == 0) throw line.Source.Wrong("it needs a pitch or notes");
        float start = line.Value("at", 0);
        for (int i = 0; i < line.Notes.Count; i++)
            foreach (var note in line.Notes[i].Split('+'))
                if (note != ".") One(wave, line, [new Course(line.PitchOf(note), line.PitchOf(note))], start + i * line.Value("beat", 0.5f), 1);
        if (line.Notes.Count > 0) return;

        int times = (int)line.Value("times", 1);
        if (times == 1) One(wave, line, line.Pitches, start, 1);
        else
            for (int i = 0; i < times; i++)
            {
                float pitch = mChance.Between(0.75f, 1.25f);
                float later = mChance.Next() * line.Value("within", 0.1f);
                One(wave, line, [.. line.Pitches.Select(one => one * pitch)], start + later, mChance.Between(0.3f, 1));
            }
    }

    private void One(Func<SoundLine, Course[], Chance, Wave> kind, SoundLine line, Course[] pitches, float start, float gain)
    {
        // A loose note comes a little late and varies in strength, as if a person played it.
        float loose = line.Value("loose", 0);
        if (loose > 0)
        {
            start += mChance.Next() * loose;
            gain *= mChance.Between(0.75f, 1);
        }

        var wave = kind(line, pitches, mChance);
        float hold = line.Value("hold", 0), length = line.Value("for", 0.1f), rise = line.Value("rise", hold > 0 ? 0.01f : 0.0005f);
        int first = (int)(start * Rate), count = (int)((hold > 0 ? hold : length * 1.1f) * Rate);
        gain *= line.Value("gain", 1);
        float left = gain * (1 - line.Value("right", 0) / 100), right = gain * (1 - line.Value("left", 0) / 100);
        for (int i = 0; i < count; i++)
        {
            int at = first + i;
            if (Loops) at %= Left.Length;
            else if (at >= Left.Length) break;

            float seconds = i / (float)Rate, risen = MathF.Min(1, seconds / rise);
            float strength = hold > 0 ? Smooth(risen) * Smooth(MathF.Min(1, (hold - seconds) / rise)) : risen * MathF.Exp(-6.9f * seconds / length);
            float sample = wave(seconds) * strength;
            Left[at] += sample * left;
            Right[at] += sample * right;
        }
        static float Smooth(float part) => MathF.Sin(part * MathF.PI / 2);
    }

    /// <summary>Filters both ears, each with a filter of its own. A loop runs through it once before, so that its end meets its beginning.</summary>
    private void Change(Func<int, Filter> filterOf)
    {
        foreach (var (ear, side) in new[] { Left, Right }.Index())
        {
            var filter = filterOf(ear);
            if (Loops)
                foreach (float sample in side) filter(sample);
            for (int i = 0; i < side.Length; i++) side[i] = filter(side[i]);
        }
    }

    /// <summary>Adds one echo, a little duller than the sound.</summary>
    private void Echo(float delay, float gain)
    {
        int later = (int)(delay * Rate);
        foreach (var side in new[] { Left, Right })
        {
            var dry = (float[])side.Clone();
            var dull = Filters.Cut(0, 3000);
            for (int i = 0; i < dry.Length; i++)
            {
                float echo = dull(dry[i]) * gain;
                if (i + later < dry.Length || Loops) side[(i + later) % dry.Length] += echo;
            }
        }
    }

    /// <summary>
    /// Cuts off the silent end and brings the sound to a loudness. Peaks over half the range are rounded off, so that takes some passes.
    /// </summary>
    public void Finish(float loudness)
    {
        if (!Loops) CutEnd();
        for (int round = 0; round < 6; round++)
        {
            float gain = MathF.Pow(10, (loudness - Loudness.Of(Left, Right)) / 20);
            Change(_ => sample => Round(sample * gain));
        }
        static float Round(float sample)
        {
            const float Free = 0.5f, Rest = 0.4f;
            float over = MathF.Abs(sample) - Free;
            return over <= 0 ? sample : MathF.CopySign(Free + Rest * MathF.Tanh(over / Rest), sample);
        }
    }

    private void CutEnd()
    {
        float loudest = MathF.Max(Left.Max(MathF.Abs), Right.Max(MathF.Abs));
        int end = Left.Length;
        while (end > 1 && MathF.Max(MathF.Abs(Left[end - 1]), MathF.Abs(Right[end - 1])) < loudest * 0.001f) end--;
        (Left, Right) = (Left[..end], Right[..end]);
        int fade = Math.Min(end / 4, Rate / 50);
        for (int i = 0; i < fade; i++)
        {
            Left[^(i + 1)] *= i / (float)fade;
            Right[^(i + 1)] *= i / (float)fade;
        }
    }
}
