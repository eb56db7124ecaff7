using Harborside.Game.World;

namespace Harborside.Game.UI;

/// <summary>The colours of a card.</summary>
/// <param name="Sky">The sky behind the picture.</param>
/// <param name="Ground">The ground on which a building stands, or null for other pictures.</param>
public sealed record CardStyle(FrameGradientSettings Frame, FrameGradientSettings Sky, FrameGradientSettings? Ground)
{
    private static readonly FrameGradientSettings Lawn = new(Colour.Hex(0xC6EA70), Colour.Hex(0x6FB63A));
    private static readonly FrameGradientSettings PaleLawn = new(Colour.Hex(0xD9D6CE), Colour.Hex(0xB4B0A6));

    private static readonly FrameGradientSettings Sea = new(Colour.Hex(0x8BE9EE), Colour.Hex(0x2B9FDB));
    private static readonly FrameGradientSettings Sand = new(Colour.Hex(0xF8E6AE), Colour.Hex(0xE3BC74));
    private static readonly FrameGradientSettings Rock = new(Colour.Hex(0xC2AFA4), Colour.Hex(0x8C766E));
    private static readonly FrameGradientSettings Mud = new(Colour.Hex(0xCDA174), Colour.Hex(0x9A6B43));
    private static readonly FrameGradientSettings Snow = new(Colour.Hex(0xFFFFFF), Colour.Hex(0xC9E0F4));

    public static CardStyle Of(Tone rarity, bool hasLawn)
    {
        var colour = Palette.Of(rarity);
        return Of(colour, rarity == Tone.Gray ? Colour.Hex(0x8ED2F6) : colour, hasLawn ? Lawn : null);
    }

    public CardStyle With(FrameStyleSettings style) =>
        this with
        {
            Frame = FrameGradientAssetCollection.GetAsset(style.HeaderFrameGradientType),
            Sky = FrameGradientAssetCollection.GetAsset(style.BodyFrameGradientType),
            Ground = Ground == null ? null : style.BodyFrameGradientType is FrameGradientType.FrameBottom_Black ? PaleLawn : Lawn,
        };

    /// <summary>
    /// Returns the style with the ground for a building's surface. Buildings that can stand on several surfaces prefer grass.
    /// </summary>
    public CardStyle On(SurfaceType surface) =>
        Ground == null ? this : this with
        {
            Ground = surface switch
            {
                _ when surface.HasFlag(SurfaceType.Grass) => Lawn,
                _ when surface.HasFlag(SurfaceType.Beach) || surface.HasFlag(SurfaceType.Sand) => Sand,
                _ when surface.HasFlag(SurfaceType.Rock) => Rock,
                _ when surface.HasFlag(SurfaceType.Mud) => Mud,
                _ when surface.HasFlag(SurfaceType.Snow) => Snow,
                _ when surface.HasFlag(SurfaceType.Water) => Sea,
                _ => Lawn,
            },
        };

    private static CardStyle Of(Colour frame, Colour sky, FrameGradientSettings? ground) =>
        new(FrameGradientAssetCollection.Frame(frame), FrameGradientAssetCollection.Sky(sky), ground);
}
