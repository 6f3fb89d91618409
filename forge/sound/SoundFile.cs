using OggVorbisEncoder;

namespace Vorrelund.Forge;

/// <summary>Writes short sounds as .wav and music as .ogg.</summary>
internal static class SoundFile
{
    private const int WholeNumbers = 1;

    public static byte[] Wav(Track sound)
    {
        float[][] sides = sound.Left.AsSpan().SequenceEqual(sound.Right) ? [sound.Left] : [sound.Left, sound.Right];
        int size = sound.Left.Length * sides.Length * sizeof(short);
        using var memory = new MemoryStream();
        using var writer = new BinaryWriter(memory);
        WriteWavHeader(writer, WholeNumbers, bits: 16, sides.Length, Track.Rate, size);
        for (int i = 0; i < sound.Left.Length; i++)
            foreach (var side in sides) writer.Write((short)MathF.Round(Math.Clamp(side[i], -1, 1) * short.MaxValue));
        return memory.ToArray();
    }

    /// <summary>The size is that of the samples that follow, in bytes.</summary>
    public static void WriteWavHeader(BinaryWriter writer, int format, int bits, int channels, int rate, int size)
    {
        writer.Write("RIFF"u8);
        writer.Write(36 + size);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)format);
        writer.Write((short)channels);
        writer.Write(rate);
        writer.Write(rate * channels * bits / 8);
        writer.Write((short)(channels * bits / 8));
        writer.Write((short)bits);
        writer.Write("data"u8);
        writer.Write(size);
    }

    /// <summary>
    /// The encoder loses the first 1024 samples, so 1024 more go ahead of them: silence, or the end of a loop.
    /// It fails on a single channel, so both ears are written.
    /// </summary>
    public static byte[] Ogg(Track sound)
    {
        const int Lost = 1024;
        const float Quality = 0.5f;
        float[][] sides = [.. new[] { sound.Left, sound.Right }.Select(side => (float[])[.. sound.Loops ? side[^Lost..] : new float[Lost], .. side])];
        using var memory = new MemoryStream();
        var info = VorbisInfo.InitVariableBitRate(2, Track.Rate, Quality);
        var stream = new OggStream(serialNumber: 1);     // a fixed one: the same bytes in each build
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        WritePages(all: true);

        var state = ProcessingState.Create(info);
        for (int i = 0; i < sides[0].Length; i += 1024)
        {
            int end = Math.Min(i + 1024, sides[0].Length);
            state.WriteData([.. sides.Select(side => side[i..end])], end - i);
            WritePackets();
        }
        state.WriteEndOfStream();
        WritePackets();
        WritePages(all: true);
        return memory.ToArray();

        void WritePackets()
        {
            while (!stream.Finished && state.PacketOut(out var packet))
            {
                stream.PacketIn(packet);
                WritePages(all: false);
            }
        }

        void WritePages(bool all)
        {
            while (stream.PageOut(out var page, all))
            {
                memory.Write(page.Header);
                memory.Write(page.Body);
            }
        }
    }
}
