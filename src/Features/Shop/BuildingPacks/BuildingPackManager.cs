using Harborside.Game.Core;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Shop;

/// <summary>Knows which packs of buildings there are now, and tells the player by himself when some come sooner.</summary>
public sealed class BuildingPackManager : IGameFeature<BuildingPackManager>
{
    private const string LastAutoSalePopupShownKey = "LastAutoSalePopupShown";

    private readonly StorageDictionary _storage;
    private readonly Core.Game _game;
    private readonly BuildingPackManagerProperties _properties;
    private readonly List<BuildingPack> _packs;
    private DateTime _lastAutoSalePopupShown;
    private bool _hasScrolled;

    private BuildingPackManager(StorageDictionary storage, Core.Game game)
    {
        (_storage, _game, _properties) = (storage, game, game.Properties.Get<BuildingPackManagerProperties>());
        _lastAutoSalePopupShown = storage.GetPastDateTime(LastAutoSalePopupShownKey, DateTime.MinValue);

        // Each day another group stands in front.
        _packs =
        [
            .. _properties.BuildingPacks.GroupBy(pack => pack.Group).ToList().Shuffle()
                .SelectMany(group => group.OrderBy(pack => pack.GroupSortOrder))
                .Select((pack, index) => new BuildingPack(pack, game.LiveOpsEventQueryManager, game.Get<IAPStore>().Catalog, index)),
        ];
        AvailableBuildingPacks = FindAvailable();
    }

    /// <summary>Some packs, or their sales, may have come or gone.</summary>
    public event Action? AvailableBuildingPacksChangedEvent;

    public static string StorageKey => "BuildingPackManager";

    /// <summary>Those that come sooner stand in front.</summary>
    public IReadOnlyList<BuildingPack> AvailableBuildingPacks { get; private set; }

    /// <summary>The sale that the HUD and the shop speak of.</summary>
    public BuildingPackSaleLiveOpsEvent? FirstSale => AvailableBuildingPacks.First(pack => pack.IsOnSale)?.SaleEvent;

    // All sales that have begun are shown together, so it waits for the last picture.
    private bool IsSaleDue =>
        (AntiCheatDateTime.UtcNow - _lastAutoSalePopupShown).TotalHours >= _properties.AutoSalePopupCooldownHours
        && !Events.IsUpdatingTimeline && FirstSale != null && !AvailableBuildingPacks.Any(pack => pack.IsLoadingSale);

    private LiveOpsEventsManager Events => _game.Get<LiveOps.LiveOps>().LiveOpsEventsManager;

    public static BuildingPackManager Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void OnGameStarted()
    {
        _packs.ForEach(pack => pack.AvailabilityChangedEvent += UpdateAvailableBuildingPacks);
        Events.TimelineUpdatedEvent += AwaitTurn;
        UpdateAvailableBuildingPacks();
    }

    /// <returns>Whether there is a sale.</returns>
    public bool TryShowSaleBuildingPacksPopup()
    {
        var packs = AvailableBuildingPacks.Where(pack => pack.IsOnSale).ToList();
        if (packs.Count == 0)
            return false;
        _game.PopupManager.RequestSinglePopup(new BuildingPacksPopupRequest(packs, showScrollAnimation: !_hasScrolled, isSaleRequest: true));
        return _hasScrolled = true;
    }

    public StorageDictionary Serialize()
    {
        _storage.SetDateTime(LastAutoSalePopupShownKey, _lastAutoSalePopupShown);
        return _storage;
    }

    private List<BuildingPack> FindAvailable() =>
    [
        .. _packs.Where(pack => pack.IsAvailable)
            .OrderByDescending(pack => pack.IsOnSale)
            .ThenByDescending(pack => pack.IsOnSale && pack.SaleEvent!.Assets!.OptionalShopItem != null)
            .ThenBy(pack => pack.SortOrder),
    ];

    private void UpdateAvailableBuildingPacks()
    {
        AvailableBuildingPacks = FindAvailable();
        AvailableBuildingPacksChangedEvent?.Invoke();
        AwaitTurn();
    }

    private void AwaitTurn()
    {
        if (IsSaleDue)
            _game.Get<InterruptionQueue>().Await(TryAutoShowSaleBuildingPacksPopup);
    }

    private bool TryAutoShowSaleBuildingPacksPopup()
    {
        if (!IsSaleDue || !TryShowSaleBuildingPacksPopup())
            return false;
        _lastAutoSalePopupShown = AntiCheatDateTime.UtcNow;
        return true;
    }
}
