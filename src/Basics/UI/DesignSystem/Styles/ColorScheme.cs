namespace Harborside.Game.UI;

/// <summary>The colours that replace pure red, green and blue in a picture.</summary>
public sealed record ColorScheme
{
    public Colour One { get; init; } = new(1, 0, 0);

    public Colour Two { get; init; } = new(0, 1, 0);

    public Colour Three { get; init; } = new(0, 0, 1);

    /// <summary>Shared by everything that has these colours.</summary>
    public Material Material => field ??= new Material(Shader.Recoloured) { RedChannel = One, GreenChannel = Two, BlueChannel = Three };
}
