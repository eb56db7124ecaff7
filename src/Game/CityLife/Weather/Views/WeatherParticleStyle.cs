using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>The appearance of weather particles, such as rain. Lengths are shares of the visible height.</summary>
public sealed record WeatherParticleStyle
{
    public required int Count { get; init; }

    /// <summary>Each particle has one of these colours.</summary>
    public required Colour[] Colours { get; init; }

    /// <summary>The movement per second, to the right and upwards.</summary>
    public required Vector2 Velocity { get; init; }

    public required float Width { get; init; }

    /// <summary>The length of a particle in the direction of its movement; 0 for round ones.</summary>
    public float Length { get; init; }

    /// <summary>How far a particle swings to both sides.</summary>
    public float Sway { get; init; }

    /// <summary>Whether the particles glow and flicker.</summary>
    public bool Glows { get; init; }
}
