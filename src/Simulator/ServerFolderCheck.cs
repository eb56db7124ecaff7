using Harborside.Game.Buildings;
using Harborside.Game.Shop;

namespace Harborside.Simulator;

/// <summary>Finds mistakes in what the operator of a server has written for all players. They are logged.</summary>
public static class ServerFolderCheck
{
    // The lines that docs/server.md describes.
    private static readonly string[] KnownBeginnings = ["property.", "gift.", "message.", "saletype", "saleseconds", "newest_build"];

    public static void Run(SimulatedGame game, string folder)
    {
        var (settings, products) = (Read("settings.properties"), Read("pricepoints.txt"));
        if (settings == null && products == null)
            Log.Error($"There is neither settings.properties nor pricepoints.txt in {folder}");
        foreach (var line in (settings ?? "").Split('\n', StringSplitOptions.TrimEntries).Where(line => line != "" && !line.StartsWith('#')))
        {
            if (!line.Contains('=') || !KnownBeginnings.Any(line.StartsWith))
                Log.Warning($"This line is unknown: '{line}'");
        }
        try
        {
            game.Receive(settings ?? "", products);
        }
        catch (Exception exception)
        {
            Log.Error($"No game can be created with these settings, so players would get none of them: {exception.Message}");
            return;
        }

        // Games of several versions can share a server, so they don't refuse products with unknown buildings.
        foreach (var product in game.Session.Get<IAPStore>().Catalog.GetProducts(_ => true))
        {
            if (product.ToReward(game.Session.Properties.BuildingPropertiesList) == null)
                Log.Warning($"'{product.Identifier}' contains something that this version of the game doesn't know");
        }

        string? Read(string file) => Path.Combine(folder, file) is var path && File.Exists(path) ? File.ReadAllText(path) : null;
    }
}
