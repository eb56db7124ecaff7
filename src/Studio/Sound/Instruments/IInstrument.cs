namespace Harborside.Studio.Sound;

/// <summary>One note as an instrument sees it. Slurred notes grow out of the one before.</summary>
public readonly record struct Tone(double Frequency, double Seconds, double Strength, bool Slurred, Random Random);

public interface IInstrument
{
    /// <summary>The whole sound of a note, ringing included.</summary>
    float[] Play(Tone tone);
}
