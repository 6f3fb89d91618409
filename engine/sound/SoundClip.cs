using System.Buffers.Binary;
using NVorbis;

namespace Vorrelund.Engine;

/// <summary>A sound in memory. Nothing has to be unloaded, so it cannot vanish while it plays.</summary>
public sealed class SoundClip
{
    /// <summary>One after the other in time, left and right in turn if there are two channels.</summary>
    internal readonly short[] Samples;
    internal readonly int Channels, Rate, Frames;

    internal SoundClip(short[]? samples = null, int channels = 1, int rate = Mixer.Rate)
    {
        Samples = samples ?? [];
        (Channels, Rate, Frames) = (channels, rate, Samples.Length / channels);
    }

    /// <summary>Done when all samples are there.</summary>
    internal Task Decoding { get; private set; } = Task.CompletedTask;

    /// <summary>The length in seconds.</summary>
    public float Length => Frames / (float)Rate;

    /// <summary>Reads .wav and .ogg, on any thread.</summary>
    internal static SoundClip Read(string fileName, byte[] file)
        => fileName.EndsWith(".ogg", StringComparison.OrdinalIgnoreCase) ? ReadOgg(fileName, file) : ReadWav(file);

    /// <summary>Decoding a minute of music takes a second. It may play meanwhile: what is heard next is there long before.</summary>
    private static SoundClip ReadOgg(string fileName, byte[] file)
    {
        var reader = new VorbisReader(new MemoryStream(file));
        CheckChannels(reader.Channels);
        var clip = new SoundClip(new short[reader.TotalSamples * reader.Channels], reader.Channels, reader.SampleRate);
        clip.Decoding = Task.Run(() => Decode(fileName, reader, clip.Samples));
        return clip;
    }

    private static void Decode(string fileName, VorbisReader reader, short[] samples)
    {
        try
        {
            using (reader)
            {
                var part = new float[4096 * reader.Channels];
                for (int done = 0; done < samples.Length;)
                {
                    int count = reader.ReadSamples(part, 0, Math.Min(part.Length, samples.Length - done));
                    if (count == 0) break;
                    for (int i = 0; i < count; i++) samples[done++] = ToShort(part[i]);
                }
            }
        }
        catch (Exception error) { Log.Error($"{fileName} breaks off: {error.Message}"); }
    }

    private static SoundClip ReadWav(ReadOnlySpan<byte> file)
    {
        if (file.Length < 12 || !file.StartsWith("RIFF"u8) || !file[8..].StartsWith("WAVE"u8)) throw new InvalidDataException("it is no sound");
        ReadOnlySpan<byte> format = default, data = default;
        for (var rest = file[12..]; rest.Length >= 8;)
        {
            uint length = BinaryPrimitives.ReadUInt32LittleEndian(rest[4..]);
            var chunk = rest[8..(8 + (int)Math.Min(length, (uint)rest.Length - 8))];
            if (rest.StartsWith("fmt "u8)) format = chunk;
            if (rest.StartsWith("data"u8)) data = chunk;
            rest = rest[Math.Min(rest.Length, 8 + chunk.Length + chunk.Length % 2)..];
        }
        if (format.Length < 16) throw new InvalidDataException("it does not tell its format");

        const int Whole = 1, Float = 3, Extended = 0xFFFE;
        int kind = BinaryPrimitives.ReadUInt16LittleEndian(format), rate = BinaryPrimitives.ReadInt32LittleEndian(format[4..]);
        int channels = format[2], bits = format[14];
        if (kind == Extended && format.Length >= 26) kind = BinaryPrimitives.ReadUInt16LittleEndian(format[24..]);
        CheckChannels(channels);
        int size = bits / 8;
        bool known = rate > 0 && (kind, bits) is (Whole, 8 or 16 or 24 or 32) or (Float, 32);
        if (!known) throw new InvalidDataException($"samples of {bits} bits and kind {kind} are not known");

        var samples = new short[data.Length / size / channels * channels];
        for (int i = 0; i < samples.Length; i++)
        {
            var sample = data.Slice(i * size, size);
            if (kind == Float) samples[i] = ToShort(BinaryPrimitives.ReadSingleLittleEndian(sample));
            else if (bits == 8) samples[i] = (short)((sample[0] - 128) << 8);
            else samples[i] = BinaryPrimitives.ReadInt16LittleEndian(sample[^2..]);      // the upper 16 bits are enough
        }
        return new SoundClip(samples, channels, rate);
    }

    private static void CheckChannels(int channels)
    {
        if (channels is not (1 or 2)) throw new InvalidDataException($"it has {channels} channels; the game plays one or two");
    }

    private static short ToShort(float sample) => (short)MathF.Round(Math.Clamp(sample, -1, 1) * short.MaxValue);
}
