namespace Harborside.Game.UI;

/// <summary>
/// The colours of cards. Types with "Top" in their names are for the frame, those with "Bottom" for the sky behind the picture.
/// </summary>
public sealed class FrameGradientAssetCollection : AssetCollection<FrameGradientAssetCollection, FrameGradientType, FrameGradientSettings>
{
    private static readonly Colour Cash = Colour.Hex(0x4FBE6A);
    private static readonly Colour Plain = Palette.Of(Tone.Gray);
    private static readonly Colour Diamond = Palette.Sky;
    private static readonly Colour Silver = Colour.Hex(0xA9B7CC);
    private static readonly Colour Wood = Colour.Hex(0xC08A54);

    private static readonly Dictionary<FrameGradientType, FrameGradientSettings> Gradients = new()
    {
        [FrameGradientType.Default_Invalid] = Frame(Palette.Off),
        [FrameGradientType.Default_Blue] = Frame(Palette.Of(Tone.Blue)),
        [FrameGradientType.Background_Blue] = Sky(Palette.Of(Tone.Blue)),
        [FrameGradientType.Background_Currency_DiamondChest] = Sky(Diamond),
        [FrameGradientType.Background_Currency_GoldChest] = Sky(Palette.Of(Tone.Gold)),
        [FrameGradientType.Background_Currency_SilverChest] = Sky(Silver),
        [FrameGradientType.Background_Currency_WoodenChest] = Sky(Wood),
        [FrameGradientType.Island_Blue] = Sky(Palette.Of(Tone.Blue)),

        [FrameGradientType.Quest_InProgress] = new(Colour.Hex(0xF8E7C3), Colour.Hex(0xFDF1D8)),
        [FrameGradientType.Quest_Achieved] = new(Colour.Hex(0xF4FBCF), Colour.Hex(0xD9F0A0)),
        [FrameGradientType.Quest_Completed] = new(Colour.Hex(0xF8E7C3), Colour.Hex(0xFDF1D8)),
        [FrameGradientType.WeeklyChallenge_InProgress] = Frame(Palette.Of(Tone.Purple)),
        [FrameGradientType.WeeklyChallenge_Achieved] = Frame(Palette.Of(Tone.Green)),
        [FrameGradientType.Warehouse_Locked] = Frame(Palette.Off),
        [FrameGradientType.Warehouse_Empty] = new(Colour.Hex(0xF3DDB4), Colour.Hex(0xEFD6A8)),

        [FrameGradientType.FrameTop_Gray] = Frame(Palette.Off),
        [FrameGradientType.FrameBottom_Black] = Sky(Palette.Off),
        [FrameGradientType.FrameTop_Rarity_Rare] = Frame(Palette.Of(Tone.Purple)),
        [FrameGradientType.FrameBottom_Rarity_Rare] = Sky(Palette.Of(Tone.Purple)),
        [FrameGradientType.FrameTop_Rarity_Legendary] = Frame(Palette.Of(Tone.Gold)),
        [FrameGradientType.FrameBottom_Rarity_Legendary] = Sky(Palette.Of(Tone.Gold)),

        [FrameGradientType.FrameTop_Currency_Generic] = Frame(Palette.Of(Tone.Blue)),
        [FrameGradientType.FrameBottom_Currency_Generic] = Sky(Palette.Of(Tone.Blue)),
        [FrameGradientType.FrameTop_Currency_Cash] = Frame(Cash),
        [FrameGradientType.FrameBottom_Currency_Cash] = Sky(Cash),
        [FrameGradientType.FrameTop_Currency_Gold] = Frame(Palette.Of(Tone.Gold)),
        [FrameGradientType.FrameBottom_Currency_Gold] = Sky(Palette.Of(Tone.Gold)),
        [FrameGradientType.FrameTop_Currency_DiamondChest] = Frame(Diamond),
        [FrameGradientType.FrameBottom_Currency_DiamondChest] = Sky(Diamond),
        [FrameGradientType.FrameTop_Currency_GoldChest] = Frame(Palette.Of(Tone.Gold)),
        [FrameGradientType.FrameBottom_Currency_GoldChest] = Sky(Palette.Of(Tone.Gold)),
        [FrameGradientType.FrameTop_Currency_SilverChest] = Frame(Silver),
        [FrameGradientType.FrameBottom_Currency_SilverChest] = Sky(Silver),
        [FrameGradientType.FrameTop_Currency_WoodenChest] = Frame(Wood),
        [FrameGradientType.FrameBottom_Currency_WoodenChest] = Sky(Wood),

        // Common buildings have grey frames, tinted with the colour of their surface.
        [FrameGradientType.FrameTop_Surface_Grass] = Frame(Plain),
        [FrameGradientType.FrameTop_Surface_Beach] = Frame(Colour.Lerp(Plain, Colour.Hex(0xE8C88A), 0.45f)),
        [FrameGradientType.FrameTop_Surface_Water] = Frame(Colour.Lerp(Plain, Colour.Hex(0x35C6DC), 0.35f)),
        [FrameGradientType.FrameTop_Surface_Sand] = Frame(Colour.Lerp(Plain, Colour.Hex(0xE0A85C), 0.45f)),
        [FrameGradientType.FrameTop_Surface_Rock] = Frame(Plain.Deep(0.12f)),
        [FrameGradientType.FrameTop_Surface_Mud] = Frame(Colour.Lerp(Plain, Colour.Hex(0x96643E), 0.4f)),
        [FrameGradientType.FrameTop_Surface_Snow] = Frame(Plain.Light(0.3f)),
        [FrameGradientType.FrameTop_Surface_Any] = Frame(Plain),

        [FrameGradientType.WheelOfFortune_Blue] = Frame(Colour.Hex(0x36A6F0)),
        [FrameGradientType.WheelOfFortune_Green] = Frame(Colour.Hex(0x62C83A)),
        [FrameGradientType.WheelOfFortune_Orange] = Frame(Colour.Hex(0xFF8E2E)),
        [FrameGradientType.WheelOfFortune_Purple] = Frame(Colour.Hex(0xA06CF0)),
        [FrameGradientType.WheelOfFortune_Red] = Frame(Colour.Hex(0xF4553F)),
        [FrameGradientType.WheelOfFortune_Yellow] = Frame(Colour.Hex(0xFFC22A)),
        [FrameGradientType.WheelOfFortune_Silver] = Frame(Silver),
    };

    protected override FrameGradientSettings? FindAsset(FrameGradientType type) => Gradients.GetValueOrDefault(type);

    /// <summary>Returns the gradient of a frame with a given colour.</summary>
    public static FrameGradientSettings Frame(Colour colour) => new(colour.Light(0.30f), colour);

    /// <summary>Returns the gradient of the sky that matches a frame's colour.</summary>
    public static FrameGradientSettings Sky(Colour colour) => new(colour.Light(0.30f), colour.Light(0.82f));
}
