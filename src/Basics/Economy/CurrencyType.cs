namespace Harborside.Game.Economy;

/// <summary>Everything that is counted as a currency. Saved and sent by name.</summary>
public enum CurrencyType
{
    Unknown = -1,
    Cash = 0,
    Gold = 1,
    XP = 2,
    SilverKey = 3,
    GoldKey = 4,
    Token = 5,
    Crane = 6,
    LevelUp = 10,
    Present = 11,
    Ticket = 12,
    WoodenTreasureChest = 13,
    SilverTreasureChest = 14,
    GoldTreasureChest = 15,
    DiamondTreasureChest = 16,
    DiamondKey = 17,
    WeeklyChallengeEventScore = 18,
    LevelPercentage = 27,
    Shovel = 28,
    Crane12h = 32,
    Crane18h = 33,
    Crane24h = 34,
    Crane48h = 35,
    Crane72h = 36,
    EventIsland_Crane = 38,
    EventIsland_Currency1 = 39,
    FriendPoint = 40,
}

public static class CurrencyTypeExtensions
{
    private static readonly Dictionary<CurrencyType, string> Names =
        Enum.GetValues<CurrencyType>().ToDictionary(type => type, type => type.ToString());

    private static readonly Dictionary<string, CurrencyType> Types = Names.ToDictionary(name => name.Value, name => name.Key);

    /// <summary>Returns the name by which the currency is saved and sent.</summary>
    public static string ToCurrencyString(this CurrencyType type) => Names.GetValueOrDefault(type) ?? type.ToString();

    /// <summary>Whether the currency adds cranes, either permanently or for some hours.</summary>
    public static bool IsCrane(this CurrencyType type) => type is CurrencyType.Crane or CurrencyType.Crane12h or CurrencyType.Crane18h
        or CurrencyType.Crane24h or CurrencyType.Crane48h or CurrencyType.Crane72h;

    /// <summary>Returns the type in whose counter a currency is shown: temporary cranes are counted together with the permanent ones.</summary>
    public static CurrencyType ToCounterType(this CurrencyType type) => type.IsCrane() ? CurrencyType.Crane : type;

    /// <summary>Returns the currency with exactly this name, or <see cref="CurrencyType.Unknown"/> if there is none.</summary>
    public static CurrencyType ToCurrencyType(this string name)
    {
        if (name == Currency.InvalidCurrency)
            return CurrencyType.Unknown;
        if (Types.TryGetValue(name, out var type))
            return type;
        Log.Warning($"Failed to parse string to CurrencyType: {name}");
        return CurrencyType.Unknown;
    }
}
