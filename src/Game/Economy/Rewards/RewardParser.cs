using System.Globalization;
using Harborside.Game.Buildings;

namespace Harborside.Game.Economy;

/// <summary>
/// Reads rewards that a server sends. If any part is invalid, there is a <see cref="FormatException"/>, so that no player gets only the rest.
/// </summary>
public static class RewardParser
{
    // Longer prefixes come first, because a shorter one could match as well.
    private static readonly (string Prefix, CurrencyType Type)[] ServerPrefixes =
    [
        ("XP", CurrencyType.XP),
        ("SK", CurrencyType.SilverKey),
        ("GK", CurrencyType.GoldKey),
        ("DK", CurrencyType.DiamondKey),
        ("CR", CurrencyType.Crane),
        ("PR", CurrencyType.Present),
        ("TI", CurrencyType.Ticket),
        ("T", CurrencyType.Token),
        ("G", CurrencyType.Gold),
        ("C", CurrencyType.Cash),
    ];

    private static readonly Dictionary<string, CurrencyType> MessageCurrencies = new(StringComparer.OrdinalIgnoreCase)
    {
        ["cashgift"] = CurrencyType.Cash,
        ["giftcash"] = CurrencyType.Cash,
        ["goldgift"] = CurrencyType.Gold,
        ["giftgold"] = CurrencyType.Gold,
        ["silverkeygift"] = CurrencyType.SilverKey,
        ["silverkeysgift"] = CurrencyType.SilverKey,
        ["giftsilverkey"] = CurrencyType.SilverKey,
        ["giftsilverkeys"] = CurrencyType.SilverKey,
        ["goldkeygift"] = CurrencyType.GoldKey,
        ["goldkeysgift"] = CurrencyType.GoldKey,
        ["giftgoldkey"] = CurrencyType.GoldKey,
        ["giftgoldkeys"] = CurrencyType.GoldKey,
        ["diamondkeygift"] = CurrencyType.DiamondKey,
        ["diamondkeysgift"] = CurrencyType.DiamondKey,
        ["giftdiamondkey"] = CurrencyType.DiamondKey,
        ["giftdiamondkeys"] = CurrencyType.DiamondKey,
        ["xpgift"] = CurrencyType.XP,
        ["giftxp"] = CurrencyType.XP,
    };

    private static readonly Dictionary<string, RoadType> RoadTypes =
        Enum.GetValues<RoadType>().ToDictionary(type => type.ToString(), StringComparer.OrdinalIgnoreCase);

    /// <summary>Reads a server's gift such as "C500,G10,XP25,BpostOffice,RRiver".</summary>
    public static Reward ParseFromServer(string text, IBuildingPropertiesList<IBuildingProperties> buildings)
    {
        var reward = new Reward();
        var currencies = new Currencies();
        foreach (var entry in text.Split(',', StringSplitOptions.TrimEntries))
        {
            var (prefix, type) = ServerPrefixes.FirstOrDefault(known => entry.StartsWith(known.Prefix, StringComparison.Ordinal));
            if (prefix != null)
                currencies += ParseCurrency(type, entry[prefix.Length..]);
            else if (entry.StartsWith('B'))
                AddBuilding(reward, entry[1..], buildings);
            else if (entry.StartsWith('R'))
                AddRoad(reward, entry[1..]);
            else if (!entry.StartsWith('X'))
                throw new FormatException($"Unrecognized currency type: '{entry}'");
        }
        reward.AddCurrencies(currencies);
        return reward.IsEmpty ? throw new FormatException($"'{text}' contains nothing") : reward;
    }

    /// <summary>
    /// Reads the gift in a message: "giftgold" with "10", "giftbuilding" with "bakery" and so on. Ignores everything else in the message.
    /// </summary>
    public static Reward ParseFromMessage(IEnumerable<KeyValuePair<string, string>> data, IBuildingPropertiesList<IBuildingProperties> buildings)
    {
        var reward = new Reward();
        var currencies = new Currencies();
        foreach (var (key, value) in data)
        {
            if (MessageCurrencies.TryGetValue(key, out var type))
                currencies += ParseCurrency(type, value);
            else if (key.ToLowerInvariant() is "buildinggift" or "buildingsgift" or "giftbuilding" or "giftbuildings")
                AddBuilding(reward, value, buildings);
            else if (key.ToLowerInvariant() is "roadgift" or "roadsgift" or "giftroad" or "giftroads")
                AddRoad(reward, value);
        }
        reward.AddCurrencies(currencies);
        return reward.IsEmpty ? throw new FormatException("There is no gift in the message") : reward;
    }

    private static Currencies ParseCurrency(CurrencyType type, string amount) =>
        long.TryParse(amount, CultureInfo.InvariantCulture, out var value) && value > 0
            ? new Currencies(new Currency(type, value))
            : throw new FormatException($"'{amount}' is not a positive whole number for '{type}'");

    private static void AddBuilding(Reward reward, string name, IBuildingPropertiesList<IBuildingProperties> buildings) =>
        reward.AddBuilding(buildings.GetBuildingProperties(name) ?? throw new FormatException($"There is no building '{name}'"));

    private static void AddRoad(Reward reward, string name) => reward.AddRoad(
        RoadTypes.TryGetValue(name, out var road) && road is not RoadType.None ? road : throw new FormatException($"There is no road '{name}'"));
}
