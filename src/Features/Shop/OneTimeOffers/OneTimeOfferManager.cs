using Harborside.Game.Core;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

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

        // Above the chest of the level, the offer would lead to the bank, which closes the chest before the player has opened it.
        void OnPopupEnded(PopupRequest ended)
        {
            if (ended != chest)
                return;
            popups.PopupEndedEvent -= OnPopupEnded;
            popups.RequestInActiveSequence(new OneTimeOfferPopupRequest(offer));
        }
    }
}
