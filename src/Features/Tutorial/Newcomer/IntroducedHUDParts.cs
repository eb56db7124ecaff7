using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Shop;

namespace Harborside.Game.Tutorial;

/// <summary>Which parts of the HUD a newcomer has had a use for. They come one by one, and stay.</summary>
public sealed class IntroducedHUDParts : IGameFeature<IntroducedHUDParts>
{
    private const string RegionsKey = "Regions";

    // From there on he knows his way, whatever he has used.
    private const int LevelOfAll = 5;

    private static readonly IReadOnlyList<Tool> Tools =
    [
        new(HUDRegionType.Quests, static game => game.TutorialIntermediary.InitialTutorialFinished),
        new(new(HUDRegionType.SocialButton, HUDRegionType.HUDFriendRewardButton), static game => game.XPLevel.LastRewardedLevel >= 2),
        new(new(HUDRegionType.WarehouseButton, HUDRegionType.MapButton), static game => game.IslandsManager.CurrentIsland is EventIsland.EventIsland),
        new(HUDRegionType.WarehouseButton, static game => game.BuildingWarehouseManager.AllBuildingsCount > 0),
        new(new(HUDRegionType.SettingsButtonFoldout, HUDRegionType.UpgradesButton), static game => game.GameStats.NumberOfUpgrades.Value > 0),
        new(HUDRegionFlags.TopRightToggles | HUDRegionType.SettingsButtonFoldout, static game => game.XPLevel.LastRewardedLevel >= 4),
        new(HUDRegionType.MapButton, static game => game.XPLevel.LastRewardedLevel >= 4 || game.IslandsManager.IslandsUnlocked > 1),
        new(HUDRegionType.WheelOfFortuneButton, static game => game.Balance.GetValue(CurrencyType.Token) > 0),
        new(HUDRegionType.KeyDealsButton, HasKeysForDeals),
    ];

    private readonly StorageDictionary _storage;
    private readonly Core.Game _game;
    private HUDRegionFlags _known;
    private TutorialTriggers? _triggers;

    private IntroducedHUDParts(StorageDictionary storage, Core.Game game)
    {
        (_storage, _game) = (storage, game);
        _known = new HUDRegionFlags((ulong)storage.Get(RegionsKey, 0L));
    }

    public event Action? ChangedEvent;

    public static string StorageKey => "KnownTools";

    public HUDRegionFlags Unknown =>
        Tools.Aggregate(HUDRegionFlags.None, static (all, tool) => all | tool.Regions) & ~_known;

    public static IntroducedHUDParts Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void OnGameStarted()
    {
        _triggers = new TutorialTriggers(_game, LookRound);
        _game.TutorialIntermediary.TutorialFinishedEvent += _ => LookRound();
        _game.IslandsManager.IslandChangedEvent += _ => LookRound();
        LookRound();
    }

    /// <summary>Somebody is about to show them to the player.</summary>
    public void Add(HUDRegionFlags regions)
    {
        if ((regions & Unknown).IsEmpty)
            return;
        _known |= regions;
        ChangedEvent?.Invoke();
    }

    public void Release() => _triggers?.Release();

    public StorageDictionary Serialize()
    {
        _storage.Set(RegionsKey, (long)_known.Flags);
        return _storage;
    }

    private void LookRound()
    {
        if (Unknown.IsEmpty)
            return;
        var found = HUDRegionFlags.None;
        foreach (var tool in Tools)
        {
            if (_game.XPLevel.LastRewardedLevel >= LevelOfAll || tool.IsOfUse(_game))
                found |= tool.Regions;
        }
        Add(found);
    }

    // Half of what the cheapest one costs will soon be all of it.
    private static bool HasKeysForDeals(Core.Game game) =>
        game.Get<KeyDealsManager>().KeyDeals.Any(deal => game.Balance.CanAfford(deal.Price / 2));

    private sealed record Tool(HUDRegionFlags Regions, Func<Core.Game, bool> IsOfUse);
}
