using Harborside.Game.Core;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Shop;

/// <summary>Makes a one-time offer to the player after a new level, if one is available.</summary>
public sealed class OneTimeOfferManager : IGameFeature<OneTimeOfferManager>
{
    private const string BuildingOfferKey = "BuildingOffer";
    private const string TreasureChestOfferKey = "TreasureChestOffer";

    private readonly StorageDictionary _storage;
    private readonly Game _game;

    private OneTimeOfferManager(StorageDictionary storage, Game game)
    {
        (_storage, _game) = (storage, game);
        var properties = game.Properties.OneTimeOfferProperties;
        BuildingOffer = new OneTimeOfferBuilding(storage.GetStorageDict(BuildingOfferKey), game, properties.Building);
        TreasureChestOffer = new OneTimeOfferTreasureChest(storage.GetStorageDict(TreasureChestOfferKey), game, properties.TreasureChest);
    }

    public static string StorageKey => "OneTimeOfferManager";

    public OneTimeOfferBuilding BuildingOffer { get; }

    public OneTimeOfferTreasureChest TreasureChestOffer { get; }

    public static OneTimeOfferManager Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted() => _game.XPLevel.LevelUpEvent += OnLevelUp;

    public OneTimeOfferBase? GetAvailableOffer(int level) =>
        TreasureChestOffer.CanDealBeOffered(level) ? TreasureChestOffer : BuildingOffer.CanDealBeOffered(level) ? BuildingOffer : null;

    public StorageDictionary Serialize()
    {
        _storage.Set(BuildingOfferKey, BuildingOffer);
        _storage.Set(TreasureChestOfferKey, TreasureChestOffer);
        return _storage;
    }

    // If the player gains several levels in a row, only the last one has an offer.
    private void OnLevelUp(int level)
    {
        if (level != _game.XPLevel.Level || GetAvailableOffer(level) is not { } offer)
            return;
        var popups = _game.PopupManager;
        if (popups.TopPopupRequest is TreasureChestPopupRequest chest)
            popups.PopupEndedEvent += OnPopupEnded;
        else
            popups.RequestInActiveSequence(new OneTimeOfferPopupRequest(offer));

        // If the offer opened above the chest of the new level, it could lead to the shop, and that would close the chest before the
        // player has opened it.
        void OnPopupEnded(PopupRequest ended)
        {
            if (ended != chest)
                return;
            popups.PopupEndedEvent -= OnPopupEnded;
            popups.RequestInActiveSequence(new OneTimeOfferPopupRequest(offer));
        }
    }
}
