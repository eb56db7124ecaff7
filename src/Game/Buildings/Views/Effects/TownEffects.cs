using System.Numerics;

namespace Harborside.Game.Buildings;

/// <summary>
/// The particle effects of towns. Those that cover a whole building are made for one tile and grow with the size of the building.
/// </summary>
public static class TownEffects
{
    private static readonly Vector2 Tile = new(90, 45);

    public static readonly TownEffect Sparkle = new("effect-sparkle", new ParticleEffect
    {
        Duration = 0.9f,
        Bursts = [new ParticleBurst(0, 2), new ParticleBurst(0.25f, 2), new ParticleBurst(0.5f, 2), new ParticleBurst(0.75f, 1)],
        Lifetime = (0.6f, 1.1f),
        Extent = Tile,
        Speed = (20, 45),
        Size = (9, 17),
        SizeOverLife = [0, 1, 0.6f, 0],
        Spin = (-60, 60),
        Colours = [Colour.White, Colour.Hex(0xFFF2A8)],
        KeepsSize = true,
    });

    /// <summary>Goes with <see cref="Sparkle"/> and is wider, because the building covers its middle.</summary>
    public static readonly TownEffect SparkleBehind = new("effect-sparkle", Sparkle.Particles with { Extent = Tile * 1.5f });

    /// <summary>Glitter on buildings that have all upgrades.</summary>
    public static readonly TownEffect Glory = new("effect-sparkle", Sparkle.Particles with
    {
        Colours = [Colour.Hex(0xFFD84A), Colour.Hex(0xFFF2A8)],
        Size = (11, 20),
    });

    public static readonly TownEffect SiteDust = new("effect-puff", new ParticleEffect
    {
        IsLooping = true,
        Rate = 1.6f,
        Lifetime = (1.4f, 2.2f),
        Extent = Tile,
        Speed = (6, 16),
        Scatter = 60,
        Size = (16, 28),
        SizeOverLife = [0.5f, 1, 1.3f],
        Rotation = (0, 360),
        Colours = [Colour.Hex(0xE8D3B4)],
        ColourOverLife = [Colour.White.WithAlpha(0), Colour.White.WithAlpha(0.55f), Colour.White.WithAlpha(0)],
        KeepsSize = true,
    });

    public static readonly TownEffect Bang = new("effect-puff", new ParticleEffect
    {
        Duration = 0.2f,
        Bursts = [new ParticleBurst(0, 26)],
        Lifetime = (0.5f, 1),
        Shape = EmissionShape.Ring,
        Extent = Tile,
        Speed = (30, 80),
        IsOutward = true,
        Drag = 1.5f,
        Size = (26, 46),
        SizeOverLife = [0.4f, 1, 1.2f],
        Rotation = (0, 360),
        Colours = [Colour.Hex(0xF4E6CE), Colour.White],
        ColourOverLife = [Colour.White.WithAlpha(0.9f), Colour.White.WithAlpha(0.7f), Colour.White.WithAlpha(0)],
        KeepsSize = true,
    });

    /// <summary>Earth that falls from a building when it is lifted.</summary>
    public static readonly TownEffect Lift = new("effect-puff", new ParticleEffect
    {
        Duration = 0.3f,
        Bursts = [new ParticleBurst(0, 12), new ParticleBurst(0.15f, 8)],
        Lifetime = (0.4f, 0.8f),
        Extent = Tile,
        Speed = (10, 30),
        Gravity = new Vector2(0, -90),
        Size = (8, 18),
        SizeOverLife = [0.5f, 1, 1.1f],
        Rotation = (0, 360),
        Colours = [Colour.Hex(0xB08A5E), Colour.Hex(0xE8D3B4)],
        ColourOverLife = [Colour.White.WithAlpha(0.9f), Colour.White.WithAlpha(0)],
        KeepsSize = true,
    });

    /// <summary>A cloud that hides how a caught thief disappears.</summary>
    public static readonly TownEffect CrookCaught = new("effect-puff", Bang.Particles with
    {
        Bursts = [new ParticleBurst(0, 14)],
        Lifetime = (0.5f, 0.9f),
        Extent = new Vector2(22, 34),
        Speed = (16, 44),
        Size = (26, 44),
        Colours = [Colour.White, Colour.Hex(0xFFF3CE)],
    });

    public static readonly TownEffect RoadPlacement = new("effect-puff", new ParticleEffect
    {
        Duration = 0.1f,
        Bursts = [new ParticleBurst(0, 9)],
        Lifetime = (0.3f, 0.55f),
        Shape = EmissionShape.Ring,
        Extent = Tile,
        Speed = (12, 30),
        IsOutward = true,
        Size = (12, 20),
        SizeOverLife = [0.5f, 1, 1.1f],
        ColourOverLife = [Colour.White.WithAlpha(0.8f), Colour.White.WithAlpha(0)],
    });

    /// <summary>A cloud where a tree or a rock is removed.</summary>
    public static readonly TownEffect SceneryDestroy = new("effect-puff", Bang.Particles with
    {
        Bursts = [new ParticleBurst(0, 10)],
        Size = (18, 30),
        Colours = [Colour.Hex(0xCBE88A), Colour.Hex(0xF4E6CE)],
    });

    /// <summary>Confetti over land that the player has just unlocked.</summary>
    public static readonly TownEffect NewLand = new("ui-paper", new ParticleEffect
    {
        Duration = 1.5f,
        Bursts = [new ParticleBurst(0, 50), new ParticleBurst(0.4f, 40), new ParticleBurst(0.8f, 30)],
        Lifetime = (1.6f, 2.8f),
        Extent = Tile,
        Speed = (14, 34),
        Scatter = 40,
        Gravity = new Vector2(0, -18),
        Size = (14, 26),
        Rotation = (0, 360),
        Spin = (-240, 240),
        Colours = [Colour.Hex(0xFF5A4A), Colour.Hex(0xFFC62E), Colour.Hex(0x38B0F2), Colour.Hex(0xA56CF0), Colour.Hex(0xFF7AB4), Colour.White],
        ColourOverLife = [Colour.White, Colour.White, Colour.White, Colour.White.WithAlpha(0)],
        KeepsSize = true,
    });

    public static readonly TownEffect CoinFountain = new("icon-coin", new ParticleEffect
    {
        Duration = 0.7f,
        Rate = 34,
        Lifetime = (0.7f, 1),
        Extent = new Vector2(20, 10),
        Speed = (130, 220),
        Scatter = 46,
        Gravity = new Vector2(0, -380),
        Size = (12, 18),
        Rotation = (0, 360),
        Spin = (-300, 300),
        ColourOverLife = [Colour.White, Colour.White, Colour.White.WithAlpha(0)],
    });

    /// <summary>Slow smoke from a chimney.</summary>
    public static readonly TownEffect ChimneySmoke = new("effect-puff", new ParticleEffect
    {
        IsLooping = true,
        Rate = 0.9f,
        Lifetime = (2.4f, 3.2f),
        Speed = (9, 13),
        Scatter = 16,
        Gravity = new Vector2(2.5f, 0),
        Size = (12, 17),
        SizeOverLife = [0.4f, 1, 1.8f],
        Rotation = (0, 360),
        Spin = (-14, 14),
        ColourOverLife = [Colour.White.WithAlpha(0), Colour.White.WithAlpha(0.7f), Colour.White.WithAlpha(0.4f), Colour.White.WithAlpha(0)],
    });

    /// <summary>Smoke from the crater of the volcano on the world map.</summary>
    public static readonly TownEffect CraterSmoke = new("effect-puff", new ParticleEffect
    {
        IsLooping = true,
        Rate = 3,
        Lifetime = (8, 11),
        Extent = new Vector2(46, 16),
        Speed = (30, 42),
        Scatter = 14,
        Gravity = new Vector2(3.5f, 0),
        Size = (76, 116),
        SizeOverLife = [0.5f, 1, 1.7f, 2.4f],
        Rotation = (0, 360),
        Spin = (-9, 9),
        ColourOverLife =
        [
            Colour.Hex(0xFFB27A).WithAlpha(0), Colour.Hex(0xC9A294).WithAlpha(0.85f), Colour.Hex(0xA89EA4).WithAlpha(0.75f),
            Colour.Hex(0xC2BCC2).WithAlpha(0.4f), Colour.White.WithAlpha(0),
        ],
    });

    /// <summary>The smoke of the volcano behind an island, which is larger there than on the world map.</summary>
    public static readonly TownEffect VolcanoSmoke = new("effect-puff", CraterSmoke.Particles with { Extent = new Vector2(80, 24), Size = (130, 200) });

    /// <summary>Steam from warm rock.</summary>
    public static readonly TownEffect Steam = new("effect-puff", CraterSmoke.Particles with
    {
        Rate = 2.5f,
        Lifetime = (2.6f, 3.8f),
        Extent = new Vector2(16, 5),
        Speed = (22, 30),
        Scatter = 5,
        Size = (18, 28),
        SizeOverLife = [0.5f, 1, 1.8f, 2.6f],
        ColourOverLife =
        [
            Colour.White.WithAlpha(0), Colour.White.WithAlpha(0.8f), Colour.White.WithAlpha(0.4f), Colour.White.WithAlpha(0),
        ],
    });
}
