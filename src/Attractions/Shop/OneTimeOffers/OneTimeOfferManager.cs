using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>After some of his levels the player is offered something for once.</summary>
public sealed class OneTimeOfferManager : IGameFeature<OneTimeOfferManager>
{
    private const string BuildingOfferKey = "BuildingOffer";
    private const string TreasureChestOfferKey = "TreasureChestOffer";

    private readonly StorageDictionary _storage;
    private readonly Core.Game _game;

    private OneTimeOfferManager(StorageDictionary storage, Core.Game game)
    {
        (_storage, _game) = (storage, game);
        var properties = game.Properties.Get<OneTimeOfferProperties>();
        BuildingOffer = new OneTimeOfferBuilding(storage.GetStorageDict(BuildingOfferKey), game, properties.Building);
        TreasureChestOffer = new OneTimeOfferTreasureChest(storage.GetStorageDict(TreasureChestOfferKey), game, properties.TreasureChest);
    }

    public static string StorageKey => "OneTimeOfferManager";

    public OneTimeOfferBuilding BuildingOffer { get; }

    public OneTimeOfferTreasureChest TreasureChestOffer { get; }

    public static OneTimeOfferManager Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void OnGameStarted() => _game.XPLevel.LevelUpEvent += OnLevelUp;

    public OneTimeOfferBase? GetAvailableOffer(int level) =>
        TreasureChestOffer.CanDealBeOffered(level) ? TreasureChestOffer : BuildingOffer.CanDealBeOffered(level) ? BuildingOffer : null;

    public StorageDictionary Serialize()
    {
        _storage.Set(BuildingOfferKey, BuildingOffer);
        _storage.Set(TreasureChestOfferKey, TreasureChestOffer);
        return _storage;
    }

    // Of several levels in a row only the last one has an offer. It is the last window of the feast.
    private void OnLevelUp(int level)
    {
        if (level == _game.XPLevel.Level && GetAvailableOffer(level) is { } offer)
            _game.PopupManager.RequestInActiveSequence(new OneTimeOfferPopupRequest(offer));
    }
}
