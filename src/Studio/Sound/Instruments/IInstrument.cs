namespace Harborside.Studio.Sound;

/// <summary>A note for an instrument. A slurred note continues the one before.</summary>
public readonly record struct Tone(double Frequency, double Seconds, double Strength, bool Slurred, Random Random);

public interface IInstrument
{
    /// <summary>Returns the whole sound of a note, including its decay.</summary>
    float[] Play(Tone tone);
}
