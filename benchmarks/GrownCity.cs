using Harborside.Engine;
using Harborside.Game;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Tutorial;
using Harborside.Game.World;

namespace Harborside.Benchmarks;

/// <summary>
/// A running game without a window. It has 5 islands with 300 buildings, 640 tiles of road and 300 walkers each, and all residents have
/// moved in.
/// </summary>
internal sealed class GrownCity : IDisposable
{
    private const int Width = 40;
    private const int Height = 48;
    private const int BuildingsOnIsland = 300;

    private static readonly string[] IslandKeys = ["tarry", "spares", "longnoon", "kettle", "mitten"];

    private static readonly string[] BuildingKeys =
        ["sistersHouse", "bakery", "villa", "piggyBank", "postOffice", "balconyHouse", "cinema", "fireStation"];

    private readonly ManualTime _time = new(DateTime.UtcNow);

    public GrownCity()
        : this([.. IslandKeys.Select(CreateMap)])
    {
        foreach (var island in Game.IslandsManager.Islands)
        {
            if (!island.IsActive)
                island.StartUnlocking(Currency.Invalid, instant: true);
            Fill(island);
        }
        Settle();
    }

    /// <summary>Creates a game without any buildings.</summary>
    /// <param name="maps">Its islands.</param>
    /// <param name="folder">The data folder, if the game must be saved.</param>
    public GrownCity(IReadOnlyList<IslandSetup> maps, string? folder = null)
    {
        Application = folder == null ? new Application(_time) : new Application(_time) { DataFolder = folder };
        Model = new Model(islandSetups: maps);
        Model.StartGame();
        ClosePopupsAndTutorials();
    }

    public Application Application { get; }

    public Model Model { get; }

    public Game.Game Game => Model.Game!;

    public Island Island => Game.IslandsManager.Islands[0];

    /// <summary>Advances the time and runs one frame.</summary>
    public void Advance(TimeSpan time)
    {
        _time.Advance(time);
        Application.RunFrame();
    }

    /// <summary>Buys a building as a player does, as near as possible to a tile.</summary>
    public Building Build(Island island, string key, GridIndex hint)
    {
        IBuilding? built = null;
        var properties = Game.Properties.BuildingPropertiesList.GetBuildingProperties(key)!;
        var look = new ManualBuildingImageData(Game.AccessoryIndexRegistrar.GetNextAccessoryIndex(properties), Level: 0);
        island.BuildingBuilder.StartBuilding(
            new ShopBuildingBuilderRequest(properties, look, Currency.CashCurrency(0), durationSeconds: 0, allowBuildMore: false),
            hint, moveCameraToTarget: false);
        island.BuildingBuilder.FinishProcess(building => built = building);
        return (Building)built!;
    }

    /// <summary>
    /// Lets all residents move in. The rewards of all levels are paid here, because the HUD would celebrate them for minutes.
    /// </summary>
    public void Settle()
    {
        var levels = Game.XPLevel;
        while (levels.LastRewardedLevel < levels.Level)
            levels.PayLevelUpReward(levels.LastRewardedLevel + 1);
        for (var minute = 0; minute < 60; minute++)
            Advance(TimeSpan.FromMinutes(1));
        ClosePopupsAndTutorials();
    }

    /// <summary>Collects all profit that is waiting.</summary>
    public void Collect()
    {
        foreach (var building in Game.IslandsManager.Islands.SelectMany(island => island.GridObjectCollection.Buildings))
        {
            if (building is CommercialBuilding { ProfitCollectBehaviour: not null })
                building.OnPressed();
        }
    }

    /// <summary>Closes the popups and tutorials that greet a returning player, because they would cover the town.</summary>
    public void ClosePopupsAndTutorials()
    {
        if (Game.PopupManager.IsShowingPopup)
            Game.PopupManager.CloseAllPopups(instant: true);
        var tutorials = Game.TutorialManager;

        // When a tutorial ends, another may begin.
        while (tutorials.ActiveTutorial is { } tutorial)
        {
            if (tutorial.CanQuit)
                tutorials.QuitTutorial();
            else
                tutorial.TextDismissed();
        }
    }

    public void Save() => Model.StorageController.Save();

    public void Dispose() => Application.Dispose();

    /// <summary>Creates an island that is a single meadow and completely unlocked.</summary>
    private static IslandSetup CreateMap(string key, int number)
    {
        var ground = string.Join('\n', Enumerable.Repeat(new string('G', Width), Height));
        var land = string.Join('\n', Enumerable.Repeat(string.Concat(Enumerable.Repeat("start ", Width / 8)), Height / 8));
        return IslandSetupReader.Read(key, $"island = {(IslandId)number}\nname = island_{key}\nversion = 0\n[ground]\n{ground}\n[land]\n{land}");
    }

    // Roads with a row of buildings between them.
    private void Fill(Island island)
    {
        var road = Game.Properties.BuildingPropertiesList.RoadProperties;
        for (var v = 0; v < Height; v += 3)
        {
            for (var u = 0; u < Width; u++)
                island.PlaceRoad(road, new GridIndex(u, v), [new RoadLayer(RoadType.Road, Direction.NW_SW_SE_NE)]);
        }
        for (var index = 0; index < BuildingsOnIsland; index++)
        {
            var place = new GridIndex((2 * (index % (Width / 2))) + 1, (3 * (index / (Width / 2))) + 2);
            Build(island, BuildingKeys[index % BuildingKeys.Length], place).OnPressed();
        }
        island.RoadsGrid.RefreshWalkerPaths();
        island.WalkerSpawnerManager.SpawnRoadAgents(refresh: false);
    }
}
