using System.Buffers.Binary;

namespace Harborside.Engine;

/// <summary>Reads the length of a sound without decoding it.</summary>
internal static class OggHeader
{
    private const int MaxPageBytes = 65307;

    /// <summary>Returns the length in frames. If the file can't be played, logs the reason and returns 0.</summary>
    public static int ReadFrames(ProgramFile file)
    {
        try
        {
            CheckFormat(file);
            return ReadLastPosition(file);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error($"[AudioClip] {file.Path} can't be played: {exception.Message}");
            return 0;
        }
    }

    private static void CheckFormat(ProgramFile file)
    {
        Span<byte> start = stackalloc byte[44];
        file.Read(start, 0);
        if (!start.StartsWith("OggS"u8) || !start[28..].StartsWith("\u0001vorbis"u8))
            throw new InvalidDataException("it is no Ogg Vorbis file");
        int channels = start[39], rate = BinaryPrimitives.ReadInt32LittleEndian(start[40..]);
        if (channels != AudioMixer.Channels || rate != AudioMixer.SampleRate)
            throw new InvalidDataException($"it has {channels} channels at {rate} Hz, not {AudioMixer.Channels} at {AudioMixer.SampleRate}");
    }

    // Each page states the position of its last frame, so the last page states the length of the sound.
    private static int ReadLastPosition(ProgramFile file)
    {
        var end = file.ReadToEnd(Math.Max(0, file.Length - MaxPageBytes));
        var page = end.AsSpan().LastIndexOf("OggS"u8);
        var position = page >= 0 && page + 14 <= end.Length ? BinaryPrimitives.ReadInt64LittleEndian(end.AsSpan(page + 6)) : 0;
        if (position is <= 0 or > int.MaxValue / AudioMixer.Channels)
            throw new InvalidDataException("its length is missing or too large");
        return (int)position;
    }
}
