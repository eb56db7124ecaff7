using Harborside.Game.Core;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Manages the building packs in the shop, and announces their sales to the player.</summary>
public sealed class BuildingPackManager : IGameFeature<BuildingPackManager>
{
    private const string LastAutoSalePopupShownKey = "LastAutoSalePopupShown";

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly BuildingPackManagerProperties _properties;
    private readonly List<BuildingPack> _packs;
    private DateTime _lastAutoSalePopupShown;
    private bool _hasScrolled;

    private BuildingPackManager(StorageDictionary storage, Game game)
    {
        _storage = storage;
        _game = game;
        _properties = game.Properties.BuildingPackManagerProperties;
        _lastAutoSalePopupShown = storage.GetPastDateTime(LastAutoSalePopupShownKey, DateTime.MinValue);

        // Another group comes first each time the game is started.
        _packs =
        [
            .. _properties.BuildingPacks.GroupBy(pack => pack.Group).ToList().Shuffle()
                .SelectMany(group => group.OrderBy(pack => pack.GroupSortOrder))
                .Select((pack, index) => new BuildingPack(pack, game.LiveOpsEventQueryManager, game.Get<IAPStore>(), index)),
        ];
        AvailableBuildingPacks = FindAvailable();
    }

    /// <summary>Raised when packs or their sales may have become available, or no longer are.</summary>
    public event Action? AvailableBuildingPacksChangedEvent;

    public static string StorageKey => "BuildingPackManager";

    /// <summary>The packs that are on sale come first.</summary>
    public IReadOnlyList<BuildingPack> AvailableBuildingPacks { get; private set; }

    /// <summary>The sale that is shown in the HUD and on the tab of the shop.</summary>
    public BuildingPackSaleLiveOpsEvent? FirstSale => AvailableBuildingPacks.First(pack => pack.IsOnSale)?.BuildingPackSaleLiveOpsEvent;

    // All running sales are shown in one popup, so this waits until their asset packs have been loaded.
    private bool IsSaleDue =>
        (AntiCheatDateTime.UtcNow - _lastAutoSalePopupShown).TotalHours >= _properties.AutoSalePopupCooldownHours
        && !Events.IsUpdatingTimeline && FirstSale != null && !AvailableBuildingPacks.Any(pack => pack.IsLoadingSale);

    private LiveOpsEventsManager Events => _game.Get<LiveOps.LiveOps>().LiveOpsEventsManager;

    public static BuildingPackManager Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        _packs.ForEach(pack => pack.AvailabilityChangedEvent += _ => UpdateAvailableBuildingPacks());
        _game.Get<IAPStore>().InitializedEvent += UpdateAvailableBuildingPacks;
        Events.TimelineUpdatedEvent += TryAutoShowSaleBuildingPacksPopup;
        UpdateAvailableBuildingPacks();
    }

    /// <returns>Whether there is a sale to show.</returns>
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
            .ThenByDescending(pack => pack.IsOnSale && pack.BuildingPackSaleLiveOpsEvent!.Assets!.OptionalShopItem != null)
            .ThenBy(pack => pack.SortOrder),
    ];

    private void UpdateAvailableBuildingPacks()
    {
        AvailableBuildingPacks = FindAvailable();
        AvailableBuildingPacksChangedEvent?.Invoke();
        TryAutoShowSaleBuildingPacksPopup();
    }

    private void TryAutoShowSaleBuildingPacksPopup()
    {
        if (IsSaleDue && TryShowSaleBuildingPacksPopup())
            _lastAutoSalePopupShown = AntiCheatDateTime.UtcNow;
    }
}
