namespace Harborside.Studio.Sound;

/// <summary>
/// Spreads a sound over a few milliseconds without changing its spectrum, as the wood of an instrument does. That lowers the peaks of
/// plucked notes at the same loudness.
/// </summary>
public static class Diffuser
{
    private const float Share = 0.5f;

    public static void Run(float[] sound, params int[] delays)
    {
        foreach (var delay in delays)
        {
            var line = new float[delay];
            for (int i = 0, at = 0; i < sound.Length; i++, at = at + 1 == delay ? 0 : at + 1)
            {
                float held = line[at], fresh = sound[i] + Share * held;
                line[at] = fresh;
                sound[i] = held - Share * fresh;
            }
        }
    }
}
