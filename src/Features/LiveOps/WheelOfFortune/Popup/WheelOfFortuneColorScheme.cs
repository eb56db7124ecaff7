using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>The colours of the segments that contain one currency.</summary>
public sealed record WheelOfFortuneColorScheme(Colour NormalColor, Colour HighlightColor)
{
    private WheelOfFortuneColorScheme(uint normal)
        : this(Colour.Hex(normal), Colour.Lerp(Colour.Hex(normal), Colour.White, 0.35f))
    {
    }

    public static WheelOfFortuneColorScheme Of(CurrencyType type) => new(type switch
    {
        CurrencyType.Cash => 0x62C83A,
        CurrencyType.Gold => 0xFFC22A,
        CurrencyType.XP or CurrencyType.LevelUp or CurrencyType.LevelPercentage => 0x36A6F0,
        CurrencyType.Token => 0xA06CF0,
        CurrencyType.SilverKey => 0x58B8F4,
        CurrencyType.GoldKey => 0xFF8E2E,
        CurrencyType.DiamondKey => 0x2FC0B2,
        CurrencyType.Present or CurrencyType.Ticket => 0xF2749E,
        _ => 0xF4553F,
    });
}
