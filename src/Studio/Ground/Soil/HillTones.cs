using System.Numerics;

namespace Harborside.Studio;

/// <summary>Factors by which low hills change the colour of the ground.</summary>
/// <param name="Contrast">How fast the brightness changes with the slope.</param>
/// <param name="Crest">On the edge of a hill that hides the ground behind it.</param>
/// <param name="Hidden">On the ground just behind that edge.</param>
public sealed record HillTones(
    float Contrast, Vector3 Sunny, Vector3 Dark, Vector3 Hollow, Vector3 Top, Vector3 Crest, Vector3 Hidden)
{
    /// <summary>In the wide shade behind a hill, if there is one.</summary>
    public Vector3? Lee { get; private init; }

    /// <summary>Grass is brighter on top of hills and greener in hollows.</summary>
    public static HillTones Grass { get; } = new(3.9f, Sunny: new(1.42f, 1.23f, 1.26f), Dark: new(0.57f, 0.75f, 0.66f),
        Hollow: new(0.93f, 0.96f, 0.90f), Top: new(1.17f, 1.10f, 1.0f), Crest: new(1.30f, 1.22f, 1.05f),
        Hidden: new(0.56f, 0.70f, 0.66f));

    /// <summary>On snow the shaded side is blue, because only the sky lights it.</summary>
    public static HillTones Snow { get; } = new(1.6f, Sunny: new(1.15f, 1.12f, 1.08f), Dark: new(0.42f, 0.58f, 0.92f),
        Hollow: new(0.89f, 0.94f, 1.0f), Top: new(1.07f, 1.05f, 1.0f), Crest: new(1.20f, 1.16f, 1.05f),
        Hidden: new(0.80f, 0.88f, 0.98f))
    {
        Lee = new(0.40f, 0.56f, 0.90f),
    };
}
