namespace Harborside.Game.UI;

/// <summary>The colours of a card: its frame, and the bit of sky behind its picture.</summary>
/// <param name="Ground">The lawn on which a building stands; nothing where the picture floats in the sky.</param>
public sealed record CardLook(FrameGradientSettings Frame, FrameGradientSettings Sky, FrameGradientSettings? Ground)
{
    private static readonly FrameGradientSettings Lawn = new(Colour.Hex(0xC6EA70), Colour.Hex(0x6FB63A));
    private static readonly FrameGradientSettings PaleLawn = new(Colour.Hex(0xD9D6CE), Colour.Hex(0xB4B0A6));

    /// <summary>What can't be had yet.</summary>
    public static CardLook Off(bool hasLawn) => Of(Colour.Hex(0xA9A6A2), Colour.Hex(0xC9C6C0), hasLawn ? PaleLawn : null);

    public static CardLook Of(Tone rarity, bool hasLawn)
    {
        var colour = Tints.Of(rarity);
        return Of(colour, rarity == Tone.Gray ? Colour.Hex(0x8ED2F6) : colour, hasLawn ? Lawn : null);
    }

    public CardLook With(FrameStyleSettings style) =>
        this with
        {
            Frame = FrameGradientAssetCollection.GetAsset(style.HeaderFrameGradientType),
            Sky = FrameGradientAssetCollection.GetAsset(style.BodyFrameGradientType),
            Ground = Ground == null ? null : style.BodyFrameGradientType is FrameGradientType.FrameBottom_Black ? PaleLawn : Lawn,
        };

    private static CardLook Of(Colour frame, Colour sky, FrameGradientSettings? ground) =>
        new(FrameGradientAssetCollection.Frame(frame), FrameGradientAssetCollection.Sky(sky), ground);
}
