using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Shop;

namespace Harborside.Game.Tutorial;

/// <summary>
/// Knows which parts of the HUD are shown to a new player. They appear one by one, as soon as they are useful, and then stay.
/// </summary>
public sealed class IntroducedHUDParts : IGameFeature<IntroducedHUDParts>
{
    private const string RegionsKey = "Regions";

    // From this level on, all parts are shown.
    private const int LevelForAllParts = 5;

    private static readonly IReadOnlyList<HUDPart> Parts =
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
    private readonly Game _game;
    private HUDRegionFlags _introduced;
    private TutorialTriggers? _triggers;

    private IntroducedHUDParts(StorageDictionary storage, Game game)
    {
        (_storage, _game) = (storage, game);
        _introduced = new HUDRegionFlags((ulong)storage.Get(RegionsKey, 0L));
    }

    public event Action? ChangedEvent;

    public static string StorageKey => "KnownTools";

    /// <summary>The parts that are still hidden.</summary>
    public HUDRegionFlags HiddenParts =>
        Parts.Aggregate(HUDRegionFlags.None, static (all, part) => all | part.Regions) & ~_introduced;

    public static IntroducedHUDParts Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        _triggers = new TutorialTriggers(_game, AddUsefulParts);
        _game.TutorialIntermediary.TutorialFinishedEvent += _ => AddUsefulParts();
        _game.IslandsManager.IslandChangedEvent += _ => AddUsefulParts();
        AddUsefulParts();
    }

    /// <summary>Shows parts of the HUD before they are useful, for example because a tutorial points to them.</summary>
    public void Add(HUDRegionFlags regions)
    {
        if ((regions & HiddenParts).IsEmpty)
            return;
        _introduced |= regions;
        ChangedEvent?.Invoke();
    }

    public void Release() => _triggers?.Release();

    public StorageDictionary Serialize()
    {
        _storage.Set(RegionsKey, (long)_introduced.Flags);
        return _storage;
    }

    private void AddUsefulParts()
    {
        if (HiddenParts.IsEmpty)
            return;
        var found = HUDRegionFlags.None;
        foreach (var part in Parts)
        {
            if (_game.XPLevel.LastRewardedLevel >= LevelForAllParts || part.IsUseful(_game))
                found |= part.Regions;
        }
        Add(found);
    }

    // Shows the deals when the player has half of the keys for one of them.
    private static bool HasKeysForDeals(Game game) =>
        game.Get<KeyDealsManager>().KeyDeals.Any(deal => game.Balance.CanAfford(deal.Price / 2));

    private sealed record HUDPart(HUDRegionFlags Regions, Func<Game, bool> IsUseful);
}
