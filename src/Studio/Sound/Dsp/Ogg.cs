using NVorbis;
using OggVorbisEncoder;

namespace Harborside.Studio.Sound;

/// <summary>Writes and reads Ogg Vorbis files.</summary>
public static class Ogg
{
    private const int Chunk = 1024;
    /// <summary>Number of samples that the encoder drops at the start.</summary>
    private const int Lost = 1024;
    /// <summary>The distance between blocks is a multiple of this number of samples.</summary>
    private const int Grid = 128;

    /// <summary>Returns the closest possible length of a loop, in samples.</summary>
    public static int LoopLength(double seconds) => (int)Math.Round(seconds * Stereo.Rate / Grid) * Grid;

    public static void Write(string path, Stereo sound, float quality, string title) =>
        Save(path, quality, title, Encode(quality, [.. sound.Sides.Select(side => (float[])[.. new float[Lost], .. side])]));

    /// <summary>
    /// Writes a loop without an audible seam. Vorbis blocks overlap: a decoded file runs from the middle of its first block to the middle
    /// of the last. So this encodes slightly more than one repetition, and cuts the file so that it begins and ends with the same block.
    /// </summary>
    public static void WriteLoop(string path, Stereo loop, float quality, string title)
    {
        // The encoder chooses block sizes by the attacks in the music. After some music before the start, both repetitions have the same
        // blocks at the same positions.
        int runUp = Stereo.Samples(12), runOut = Stereo.Samples(2);
        var packets = Encode(quality, [.. loop.Sides.Select(side => (float[])[.. side[^runUp..], .. side, .. side[..runOut]])]);
        var shapes = packets.ToDictionary(packet => packet.GranulePosition, Shape);
        var first = packets.FindIndex(packet => packet.GranulePosition >= runUp - Stereo.Samples(0.05)
            && Shape(packet) is { } shape && shapes.GetValueOrDefault(packet.GranulePosition + loop.Length) == shape);
        if (first < 0)
            throw new InvalidOperationException($"'{title}' can't be stored as a loop: no block has the same size in both repetitions.");

        var start = packets[first].GranulePosition;
        var round = packets.Skip(first).TakeWhile(packet => packet.GranulePosition < start + loop.Length)
            .Select((packet, number) => new OggPacket(packet.PacketData, false, packet.GranulePosition - start, number)).ToList();
        Save(path, quality, title, [.. round, new OggPacket(packets[first].PacketData, true, loop.Length, round.Count)]);
    }

    public static Stereo Read(string path)
    {
        using var reader = new VorbisReader(path);
        var samples = new float[reader.TotalSamples * 2];
        for (int at = 0, count; at < samples.Length; at += count)
        {
            count = reader.ReadSamples(samples.AsSpan(at));
            if (count == 0) throw new InvalidDataException($"{path} contains fewer samples than its header says.");
        }
        var sound = new Stereo(samples.Length / 2);
        for (var i = 0; i < sound.Length; i++)
            (sound.Left[i], sound.Right[i]) = (samples[i * 2], samples[i * 2 + 1]);
        return sound;
    }

    /// <summary>
    /// Returns the size of a packet's block and of its neighbours, which its first bits contain. Null for a long block before a short one,
    /// because decoders disagree about where the sound of a file ends after such a block.
    /// </summary>
    private static int? Shape(OggPacket packet) => (packet.PacketData[0] & 0b1110) switch
    {
        var bits when (bits & 0b0010) == 0 => 0,
        var bits when (bits & 0b1000) == 0 => null,
        var bits => bits,
    };

    private static List<OggPacket> Encode(float quality, float[][] sides)
    {
        var packets = new List<OggPacket>();
        var encoder = ProcessingState.Create(VorbisInfo.InitVariableBitRate(sides.Length, Stereo.Rate, quality));
        for (var at = 0; at < sides[0].Length; at += Chunk)
        {
            encoder.WriteData(sides, Math.Min(Chunk, sides[0].Length - at), at);
            Drain();
        }
        encoder.WriteEndOfStream();
        Drain();
        return packets;

        void Drain()
        {
            while (encoder.PacketOut(out OggPacket packet))
                packets.Add(packet);
        }
    }

    private static void Save(string path, float quality, string title, List<OggPacket> packets)
    {
        using FileStream file = File.Create(path);
        var info = VorbisInfo.InitVariableBitRate(2, Stereo.Rate, quality);
        var comments = new Comments();
        comments.AddTag("TITLE", title);
        var stream = new OggStream(1);
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(comments));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        Flush(force: true);
        foreach (var packet in packets)
        {
            stream.PacketIn(packet);
            Flush(force: false);
        }
        Flush(force: true);

        void Flush(bool force)
        {
            while (stream.PageOut(out OggPage page, force))
            {
                file.Write(page.Header);
                file.Write(page.Body);
            }
        }
    }
}
