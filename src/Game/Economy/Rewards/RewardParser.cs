using System.Globalization;
using Harborside.Game.Buildings;

namespace Harborside.Game.Economy;

/// <summary>Reads rewards that a server sends. Logs and skips invalid parts.</summary>
public static class RewardParser
{
    private const string ServerNote = "This value was passed on from the server";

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
        foreach (var entry in text.Split(','))
        {
            var (prefix, type) = ServerPrefixes.FirstOrDefault(known => entry.StartsWith(known.Prefix, StringComparison.Ordinal));
            if (prefix != null)
                currencies += ParseCurrency(type, entry[prefix.Length..]);
            else if (entry.StartsWith('B'))
                AddBuilding(reward, entry[1..], buildings);
            else if (entry.StartsWith('R'))
                AddRoad(reward, entry[1..]);
            else if (!entry.StartsWith('X'))
                Log.Error($"Unrecognized currency type: '{entry}'. {ServerNote}.");
        }
        reward.AddCurrencies(currencies);
        return reward;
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
        return reward;
    }

    private static Currencies ParseCurrency(CurrencyType type, string amount)
    {
        if (long.TryParse(amount, CultureInfo.InvariantCulture, out var value))
            return new Currencies(new Currency(type, value));
        Log.Error($"Parse error: `{amount}` is not a long. {ServerNote} for type `{type}`.");
        return new Currencies();
    }

    private static void AddBuilding(Reward reward, string name, IBuildingPropertiesList<IBuildingProperties> buildings)
    {
        if (buildings.GetBuildingProperties(name) is { } building)
            reward.AddBuilding(building);
        else
            Log.Error($"Parse error: Couldn't find building with name: {name}. {ServerNote}.");
    }

    private static void AddRoad(Reward reward, string name)
    {
        if (RoadTypes.TryGetValue(name, out var road) && road is not RoadType.None)
            reward.AddRoad(road);
        else
            Log.Error($"Parse error: Couldn't find road with name: {name}. {ServerNote}.");
    }
}
