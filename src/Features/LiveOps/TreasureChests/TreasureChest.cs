using Harborside.Game.Economy;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>One kind of chest, and what players want to know of it.</summary>
/// <param name="shopProductBundle">None for chests that the store doesn't have.</param>
public sealed class TreasureChest(TreasureChestProperties properties, Balance balance, ChestShopProductBundle? shopProductBundle)
{
    public TreasureChestProperties Properties => properties;

    public ChestShopProductBundle? ShopProductBundle => shopProductBundle;

    public ILocalizedString Name { get; } = GetName(properties.TreasureChestType);

    public bool ContainsGuaranteedLandmark => properties.GetGuaranteedBuildingAmount(TreasureChestBuildingsManager.BuildingLandmarkKey) > 0;

    public static ILocalizedString GetName(TreasureChestType type) =>
        CurrencySpriteAssetCollection.GetAsset(type.ToCurrencyType()).SingularName;

    /// <summary>What can be in it at the moment: the currencies of events only while these run.</summary>
    public IReadOnlyList<TreasureChestItemProperties> GetAllRewards() =>
    [
        .. properties.VisibleItems.Where(item =>
            TreasureChestBuildingsManager.IsBuildingCurrency(item.Key) || balance.IsCurrencyRegistered(item.Key)),
    ];

    /// <summary>What it brings to the event that is running; the invalid currency without one.</summary>
    public Currency GetGuaranteedEventCurrency()
    {
        var guaranteed = properties.GetGuaranteedCurrencies(balance);
        foreach (var type in (ReadOnlySpan<CurrencyType>)[CurrencyType.Ticket, CurrencyType.Present])
        {
            if (guaranteed.ContainsPositive(type))
                return guaranteed.GetCurrency(type);
        }
        return Currency.Invalid;
    }
}
