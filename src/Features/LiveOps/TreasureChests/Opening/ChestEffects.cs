using System.Numerics;

namespace Harborside.Game.LiveOps;

/// <summary>Particle effects for chests and for rewards.</summary>
internal static class ChestEffects
{
    /// <summary>Adds the colours of a picture to those behind it, which looks like light.</summary>
    public static readonly Material AdditiveMaterial = new(Shader.Additive);

    /// <summary>Many copies of a reward that fly out of a chest.</summary>
    public static readonly ParticleEffect Fountain = new()
    {
        IsLocal = true,
        Duration = 0.1f,
        Bursts = [new ParticleBurst(0, 26)],
        Shape = EmissionShape.Box,
        Extent = new Vector2(260, 30),
        Direction = 90,
        Scatter = 62,
        Speed = (700, 1500),
        Gravity = new Vector2(0, -2600),
        Lifetime = (0.8f, 1.3f),
        Size = (40, 76),
        Rotation = (0, 360),
        Spin = (-500, 500),
        SizeOverLife = [0.6f, 1, 1, 0.8f],
        ColourOverLife = [Colour.White, Colour.White, Colour.White, Colour.White.WithAlpha(0)],
    };

    /// <summary>Dust around a chest that has landed on the ground.</summary>
    public static readonly ParticleEffect Dust = new()
    {
        IsLocal = true,
        Duration = 0.1f,
        Bursts = [new ParticleBurst(0, 16)],
        Shape = EmissionShape.Ring,
        Extent = new Vector2(460, 150),
        IsOutward = true,
        Speed = (200, 420),
        Drag = 3,
        Lifetime = (0.35f, 0.7f),
        Size = (60, 130),
        SizeOverLife = [0.5f, 1, 1.2f],
        ColourOverLife = [Colour.White.WithAlpha(0.55f), Colour.White.WithAlpha(0.3f), Colour.White.WithAlpha(0)],
    };

    /// <summary>Sparks where the player has clicked the chest.</summary>
    public static readonly ParticleEffect Sparks = new()
    {
        Duration = 0.1f,
        Bursts = [new ParticleBurst(0, 12)],
        Scatter = 360,
        Speed = (160, 460),
        Drag = 3,
        Lifetime = (0.3f, 0.6f),
        Size = (24, 54),
        Rotation = (0, 360),
        SizeOverLife = [0.5f, 1, 0],
        Colours = [Colour.Hex(0xFFF4B0), Colour.Hex(0xFFE27A), Colour.White],
    };

    /// <summary>Stars that rise slowly behind a chest.</summary>
    public static readonly ParticleEffect Stars = new()
    {
        IsLooping = true,
        IsLocal = true,
        Rate = 14,
        Shape = EmissionShape.Box,
        Extent = new Vector2(1500, 500),
        Direction = 90,
        Scatter = 50,
        Speed = (40, 130),
        Lifetime = (2, 4),
        Size = (10, 34),
        Rotation = (0, 90),
        Spin = (-40, 40),
        SizeOverLife = [0, 1, 0.8f, 0],
        Colours = [Colour.Hex(0xFFF4B0), Colour.Hex(0xFFE27A), Colour.White],
    };
}
