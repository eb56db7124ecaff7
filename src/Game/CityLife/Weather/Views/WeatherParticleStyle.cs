using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>What falls, rises or blows past the camera, such as rain. Lengths are shares of the height that is seen.</summary>
public sealed record WeatherParticleStyle
{
    public required int Count { get; init; }

    /// <summary>Each drop has one of these.</summary>
    public required Colour[] Colours { get; init; }

    /// <summary>A second, to the right and up.</summary>
    public required Vector2 Velocity { get; init; }

    public required float Width { get; init; }

    /// <summary>How far a drop is drawn out along its way; none for round ones.</summary>
    public float Length { get; init; }

    /// <summary>How far it swings to both sides.</summary>
    public float Sway { get; init; }

    /// <summary>Whether it shines, and flickers.</summary>
    public bool Glows { get; init; }
}
