using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Harborside.Game.Buildings;

namespace Harborside.Game.Economy;

/// <summary>Reads rewards from texts. If an entry from a server is wrong, the player gets the rest, and the log names the entry.</summary>
public static class RewardParser
{
    private const string Source = "This value was passed on from the server.";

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
        var (reward, currencies) = (new Reward(), new Currencies());
        foreach (var entry in text.Split(','))
        {
            var (prefix, type) = ServerPrefixes.FirstOrDefault(known => entry.StartsWith(known.Prefix, StringComparison.Ordinal));
            if (prefix != null)
                currencies += ParseCurrency(entry[prefix.Length..], type);
            else if (entry.StartsWith('B'))
                AddBuilding(reward, entry[1..], buildings);
            else if (entry.StartsWith('R'))
                AddRoad(reward, entry[1..]);
            else if (!entry.StartsWith('X'))
                Log.Error($"Unrecognized currency type: '{entry}'. {Source}");
        }
        reward.AddCurrencies(currencies);
        return reward;
    }

    /// <summary>
    /// Reads the gift in a message: "giftgold" with "10", "giftbuilding" with "bakery" and so on. Ignores everything else in the message.
    /// </summary>
    public static Reward ParseFromFirebaseMessage(IEnumerable<KeyValuePair<string, string>> data, IBuildingPropertiesList<IBuildingProperties> buildings)
    {
        var (reward, currencies) = (new Reward(), new Currencies());
        foreach (var (key, value) in data)
        {
            if (MessageCurrencies.TryGetValue(key, out var type))
                currencies += ParseCurrency(value, type);
            else if (key.ToLowerInvariant() is "buildinggift" or "buildingsgift" or "giftbuilding" or "giftbuildings")
                AddBuilding(reward, value, buildings);
            else if (key.ToLowerInvariant() is "roadgift" or "roadsgift" or "giftroad" or "giftroads")
                AddRoad(reward, value);
        }
        reward.AddCurrencies(currencies);
        return reward;
    }

    /// <summary>Reads a reward in the game data, such as "[Gold,5,River,1,postOffice,2]".</summary>
    /// <exception cref="FormatException">The text is invalid. Game data isn't corrected, so nothing is skipped.</exception>
    public static Reward ParseFromBalance(string text, IBuildingPropertiesList<IBuildingProperties> buildings)
    {
        var (reward, currencies) = (new Reward(), new Currencies());
        foreach (var entry in Currencies.ParsePairs(text))
        {
            if (entry.ToCurrencyType() is not CurrencyType.Unknown)
                currencies += entry;
            else if (!RoadTypes.TryGetValue(entry.Name, out var road))
                reward.AddBuildings(Enumerable.Repeat(FindBuilding(entry.Name), (int)Math.Max(0, entry.Value)));
            else if (!reward.Roads.Contains(road))
                reward.AddRoad(road);
        }
        reward.AddCurrencies(currencies);
        return reward;

        IBuildingProperties FindBuilding(string name) =>
            buildings.GetBuildingProperties(name) ?? throw new FormatException($"Unknown Reward '{name}' found.");
    }

    /// <summary>Reads an amount from a server. If it is invalid, logs that and returns nothing.</summary>
    public static Currencies ParseCurrency(string value, CurrencyType type)
    {
        if (long.TryParse(value, CultureInfo.InvariantCulture, out var amount))
            return new Currencies(new Currency(type, amount));
        Log.Error($"Parse error: `{value}` is not a long. This value was passed on from the server for type `{type}`.");
        return [];
    }

    /// <summary>Finds a building that a server names. If there is none, logs that.</summary>
    public static bool TryParseBuilding(
        string name, IBuildingPropertiesList<IBuildingProperties> buildings, [NotNullWhen(true)] out IBuildingProperties? building)
    {
        building = buildings.GetBuildingProperties(name);
        if (building == null)
            Log.Error($"Parse error: Couldn't find building with name: {name}. {Source}");
        return building != null;
    }

    /// <summary>Finds a type of road that a server names, in any case. If there is none, logs that.</summary>
    public static bool TryParseRoad(string name, out RoadType road)
    {
        if (RoadTypes.TryGetValue(name, out road) && road is not RoadType.None)
            return true;
        Log.Error($"Parse error: Couldn't find road with name: {name}. {Source}");
        return false;
    }

    private static void AddBuilding(Reward reward, string name, IBuildingPropertiesList<IBuildingProperties> buildings)
    {
        if (TryParseBuilding(name, buildings, out var building))
            reward.AddBuilding(building);
    }

    private static void AddRoad(Reward reward, string name)
    {
        if (TryParseRoad(name, out var road))
            reward.AddRoad(road);
    }
}
