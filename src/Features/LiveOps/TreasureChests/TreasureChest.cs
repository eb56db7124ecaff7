using Harborside.Game.Economy;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>A type of treasure chest with its contents and its products in the shop.</summary>
public sealed class TreasureChest(TreasureChestProperties properties, Game game)
{
    public TreasureChestProperties Properties => properties;

    /// <summary>Null for chests that the store doesn't sell.</summary>
    public ChestShopProductBundle? ShopProductBundle { get; private set; } = ChestShopProductBundle.Find(game, properties.IAPGameProductName);

    public ILocalizedString Name { get; } = GetName(properties.TreasureChestType);

    public bool ContainsGuaranteedLandmark => properties.GetGuaranteedBuildingAmount(TreasureChestBuildingsManager.BuildingLandmarkKey) > 0;

    public static ILocalizedString GetName(TreasureChestType type) =>
        CurrencySpriteAssetCollection.GetAsset(type.ToCurrencyType()).SingularName;

    /// <summary>Finds the products again, because the store has new ones.</summary>
    public void UpdateProductBundle() => ShopProductBundle = ChestShopProductBundle.Find(game, properties.IAPGameProductName);

    /// <summary>Gets the items that the chest can contain now. Currencies of events only count while these run.</summary>
    public IReadOnlyList<TreasureChestItemProperties> GetAllRewards() =>
    [
        .. properties.VisibleItems.Where(item =>
            TreasureChestBuildingsManager.IsBuildingCurrency(item.Key) || game.Balance.IsCurrencyRegistered(item.Key)),
    ];

    /// <summary>
    /// Gets the tickets or presents that the chest always contains while their event runs; otherwise <see cref="Currency.Invalid"/>.
    /// </summary>
    public Currency GetGuaranteedEventCurrency()
    {
        var guaranteed = properties.GetGuaranteedCurrencies(game.Balance);
        foreach (var type in (ReadOnlySpan<CurrencyType>)[CurrencyType.Ticket, CurrencyType.Present])
        {
            if (guaranteed.ContainsPositive(type))
                return guaranteed.GetCurrency(type);
        }
        return Currency.Invalid;
    }
}
