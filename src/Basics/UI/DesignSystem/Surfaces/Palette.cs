namespace Harborside.Game.UI;

/// <summary>The colours of the UI, and methods to make them lighter or darker.</summary>
public static class Palette
{
    /// <summary>For disabled buttons: a warm grey.</summary>
    public static readonly Colour Off = Colour.Hex(0xBDB7AE);

    /// <summary>The normal text colour in popups.</summary>
    public static readonly Colour Brown = Colour.Hex(0x5C3519);

    /// <summary>For less important texts.</summary>
    public static readonly Colour Quiet = Colour.Hex(0x9A6F45);
    public static readonly Colour Outline = Colour.Hex(0x1E2C5C);
    public static readonly Colour Gain = Colour.Hex(0x2E8B1E);
    public static readonly Colour Boost = Colour.Hex(0x96560A);
    public static readonly Colour Warning = Colour.Hex(0xD0342A);
    public static readonly Colour Gold = Colour.Hex(0xFFD84A);
    public static readonly Colour Navy = Colour.Hex(0x1B3F73);

    public static readonly Colour BlueGray = Colour.Hex(0x6E8CB4);
    public static readonly Colour Orange = Colour.Hex(0xFF8A2A);
    public static readonly Colour Sky = Colour.Hex(0x4CC4F4);
    public static readonly Colour Social = Colour.Hex(0x3F6FD0);

    /// <summary>For tabs that aren't selected.</summary>
    public static readonly Colour Tongue = Colour.Hex(0x3E7DC0);

    /// <summary>For the outlines of numbers on stars.</summary>
    public static readonly Colour StarBrown = Colour.Hex(0x9A4E00);

    private static readonly Colour Sunlight = Colour.Hex(0xFFFBE8);
    private static readonly Colour Night = Colour.Hex(0x1B1F4A);

    public static Colour Of(Tone tone) => tone switch
    {
        Tone.Green => Colour.Hex(0x62C52E),
        Tone.Red => Colour.Hex(0xF04B3E),
        Tone.Blue => Colour.Hex(0x2FA0EE),
        Tone.Gray => Colour.Hex(0x9AA6B8),
        Tone.Gold => Colour.Hex(0xFFB41A),
        _ => Colour.Hex(0x9A62E8),
    };

    /// <summary>The colours for the background of a celebration: in the centre of the light and at the edges.</summary>
    public static (Colour Bright, Colour Deep) OfCelebration(Tone tone) => tone switch
    {
        Tone.Blue => (Colour.Hex(0x3FA8F4), Colour.Hex(0x1C3F9C)),
        Tone.Purple => (Colour.Hex(0xB04CC8), Colour.Hex(0x35146E)),
        _ => (Of(tone), Of(tone).Deep(0.6f)),
    };

    /// <summary>Makes a colour lighter by mixing it with a warm white.</summary>
    public static Colour Light(this Colour colour, float share) => Colour.Lerp(colour, Sunlight, share);

    /// <summary>Makes a colour darker by mixing it with a dark blue.</summary>
    public static Colour Deep(this Colour colour, float share) => Colour.Lerp(colour, Night, share);
}
