using Harborside.Game.Economy;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>A type of treasure chest with its contents and its products in the shop.</summary>
public sealed class TreasureChest
{
    private readonly Game _game;

    public TreasureChest(TreasureChestProperties properties, Game game)
    {
        (Properties, _game) = (properties, game);
        UpdateProductBundle();
    }

    public TreasureChestProperties Properties { get; }

    /// <summary>Null for chests that the store doesn't sell.</summary>
    public ChestShopProductBundle? ShopProductBundle { get; private set; }

    public ILocalizedString Name => GetName(Properties.TreasureChestType);

    public bool ContainsGuaranteedLandmark => Properties.GetGuaranteedBuildingAmount(TreasureChestBuildingsManager.BuildingLandmarkKey) > 0;

    public static ILocalizedString GetName(TreasureChestType type) => TreasureChestAssetSettingsAssetCollection.GetAsset(type).LocalizedName;

    /// <summary>Finds the present products in the store.</summary>
    public void UpdateProductBundle() => ShopProductBundle = CreateBundle();

    /// <summary>Returns null if the store doesn't sell this chest.</summary>
    public ChestShopProductBundle? CreateBundle() => ChestShopProductBundle.Find(_game, Properties.IAPGameProductName);

    /// <summary>Gets the items that the chest can contain now. Currencies of events only count while these run.</summary>
    public IReadOnlyList<TreasureChestItemProperties> GetAllRewards() =>
    [
        .. Properties.VisibleItems.Where(item =>
            TreasureChestBuildingsManager.IsBuildingCurrency(item.Key) || _game.Balance.IsCurrencyRegistered(item.Key)),
    ];

    /// <summary>
    /// Gets the tickets or presents that the chest always contains while their event runs; otherwise <see cref="Currency.Invalid"/>.
    /// </summary>
    public Currency GetGuaranteedEventCurrency()
    {
        var guaranteed = Properties.GetGuaranteedCurrencies(_game.Balance);
        foreach (var type in (ReadOnlySpan<CurrencyType>)[CurrencyType.Ticket, CurrencyType.Present])
        {
            if (guaranteed.ContainsPositive(type))
                return guaranteed.GetCurrency(type);
        }
        return Currency.Invalid;
    }
}
