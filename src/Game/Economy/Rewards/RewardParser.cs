using System.Globalization;
using Harborside.Game.Buildings;

namespace Harborside.Game.Economy;

/// <summary>Reads rewards that a server sends, as far as they make sense.</summary>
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
