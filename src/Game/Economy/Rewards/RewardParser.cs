using System.Globalization;
using Harborside.Game.Buildings;

namespace Harborside.Game.Economy;

/// <summary>
/// Reads rewards from texts. What a server sends is taken as far as it makes sense; a mistake in the game data is an error.
/// </summary>
public static class RewardParser
{
    private const string ServerNote = "This value was passed on from the server";

    // The longer ones come first.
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

    private static readonly (string[] Keys, CurrencyType Type)[] MessageKeys =
    [
        (["cashgift", "giftcash"], CurrencyType.Cash),
        (["goldgift", "giftgold"], CurrencyType.Gold),
        (["silverkeygift", "silverkeysgift", "giftsilverkey", "giftsilverkeys"], CurrencyType.SilverKey),
        (["goldkeygift", "goldkeysgift", "giftgoldkey", "giftgoldkeys"], CurrencyType.GoldKey),
        (["diamondkeygift", "diamondkeysgift", "giftdiamondkey", "giftdiamondkeys"], CurrencyType.DiamondKey),
        (["xpgift", "giftxp"], CurrencyType.XP),
    ];

    private static readonly string[] BuildingMessageKeys = ["buildinggift", "buildingsgift", "giftbuilding", "giftbuildings"];
    private static readonly string[] RoadMessageKeys = ["roadgift", "roadsgift", "giftroad", "giftroads"];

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

    /// <summary>Reads the gift in a push message; other keys of the message are none of its business.</summary>
    public static Reward ParseFromFirebaseMessage(
        IEnumerable<KeyValuePair<string, string>> data, IBuildingPropertiesList<IBuildingProperties> buildings)
    {
        var reward = new Reward();
        var currencies = new Currencies();
        foreach (var (anyCase, value) in data)
        {
            var key = anyCase.ToLowerInvariant();
            var (keys, type) = MessageKeys.FirstOrDefault(known => known.Keys.Contains(key));
            if (keys != null)
                currencies += ParseCurrency(type, value);
            else if (BuildingMessageKeys.Contains(key))
                AddBuilding(reward, value, buildings);
            else if (RoadMessageKeys.Contains(key))
                AddRoad(reward, value);
        }
        reward.AddCurrencies(currencies);
        return reward;
    }

    /// <summary>Reads the form of the game data, such as "[Gold,5,River,1,postOffice,2]".</summary>
    public static Reward ParseFromBalance(string text, IBuildingPropertiesList<IBuildingProperties> buildings)
    {
        var reward = new Reward();
        var currencies = new Currencies();
        foreach (var (name, amount) in Currencies.ParsePairs(text))
        {
            if (RoadTypes.TryGetValue(name, out var road))
            {
                if (!reward.Roads.Contains(road))
                    reward.AddRoad(road);
            }
            else if (buildings.GetBuildingProperties(name) is { } building)
            {
                reward.AddBuildings(Enumerable.Repeat(building, (int)Math.Max(0, amount)));
            }
            else if (name.ToCurrencyType() is not CurrencyType.Unknown)
            {
                currencies += new Currency(name, amount);
            }
            else
            {
                throw new FormatException($"Unknown Reward '{name}' found.");
            }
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
