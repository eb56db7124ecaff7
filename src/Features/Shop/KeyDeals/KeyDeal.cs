using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>An offer to buy one building for keys.</summary>
public sealed class KeyDeal(BuildingProperties buildingProperties, int accessoryIndex, Currency price, Game game) : IStorable
{
    private const string BuildingBaseKeyKey = "BuildingBaseKey";
    private const string AccessoryIndexKey = "AccessoryIndex";
    private const string PriceKey = "Price";
    private const string PurchasedKey = "Purchased";

    public event Action? PurchasedEvent;

    public BuildingProperties BuildingProperties => buildingProperties;

    public IBuildingImageData BuildingImageData { get; } = new ManualBuildingImageData(accessoryIndex, Level: 0);

    public Currency Price => price;

    public bool Purchased { get; private set; }

    /// <summary>Whether the player can still buy the building. False when other deals have replaced this one.</summary>
    public bool IsForSale => !Purchased && game.KeyDealsManager.KeyDeals.Contains(this);

    /// <summary>Restores a deal from the save. Returns null if the building no longer exists.</summary>
    public static KeyDeal? Load(StorageDictionary storage, Game game) =>
        game.Properties.BuildingPropertiesList.GetBuildingProperties(storage.Get(BuildingBaseKeyKey, "")) is { } building
            ? new KeyDeal(building, storage.Get(AccessoryIndexKey, -1), storage.GetCurrency(PriceKey), game)
            {
                Purchased = storage.Get(PurchasedKey, false),
            }
            : null;

    /// <summary>Shows the building with the price in keys.</summary>
    public void OnClicked()
    {
        if (IsForSale)
            game.PopupManager.RequestInActiveSequence(new KeyDealBuildingPopupRequest(this));
    }

    /// <summary>Called when the player has placed the building.</summary>
    public void OnPurchased()
    {
        Purchased = true;
        game.GameStats.KeydealPurchased(buildingProperties, price);
        PurchasedEvent?.Invoke();
        game.SaveSoon();
    }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(BuildingBaseKeyKey, buildingProperties.BaseKey);
        storage.Set(AccessoryIndexKey, BuildingImageData.AccessoryIndex);
        storage.Set(PriceKey, price);
        storage.Set(PurchasedKey, Purchased);
        return storage;
    }
}
