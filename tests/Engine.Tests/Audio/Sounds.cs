namespace Harborside.Engine.Tests;

public static class Sounds
{
    /// <summary>Half a second of 440 Hz at half volume.</summary>
    public static AudioClip Tone { get; } = Open("tone.ogg");

    /// <summary>Eleven seconds that never repeat, long enough to be streamed.</summary>
    public static AudioClip Sweep { get; } = Open("sweep.ogg");

    private static AudioClip Open(string file) => new(Path.Combine(AppContext.BaseDirectory, "Audio", file));
}
