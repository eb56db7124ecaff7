using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>A building that the player buys.</summary>
/// <param name="isCashBuilding">Whether this copy is paid in cash; it decides the price of the next ones.</param>
/// <param name="allowBuildMore">Whether the player may go on with the same building.</param>
public sealed class ShopBuildingBuilderRequest(
    IBuildingProperties properties, IBuildingImageData imageData, Currency price, int durationSeconds, bool isCashBuilding,
    bool allowBuildMore)
    : BuildingBuilderRequest(properties, price, durationSeconds)
{
    /// <summary>What one more copy costs when this one stands. Without it, the same.</summary>
    public Func<Currency>? GetNextPrice { get; init; }

    public override IBuildingImageData BuildingImageData => imageData;

    public override BuildingSource BuildingSource => BuildingSource.Shop;

    public override BuildingObtainSource BuildingObtainSource =>
        isCashBuilding ? BuildingObtainSource.ShopCash : BuildingObtainSource.ShopGold;

    public override bool IsNewBuilding => true;

    /// <summary>Flowers come in rows. Whoever builds a house may want no other.</summary>
    public override bool TryCreateNextRequest(bool isWanted, [NotNullWhen(true)] out BuildingBuilderRequest? next)
    {
        next = null;
        if (!allowBuildMore || !(isWanted || BuildingProperties.BuildingType.IsDecoration()))
            return false;
        var price = GetNextPrice?.Invoke() ?? Price;
        var isForCash = price.Name == Price.Name ? isCashBuilding : price.IsMatchingName(CurrencyType.Cash);
        next = new ShopBuildingBuilderRequest(BuildingProperties, imageData, price, DurationSeconds, isForCash, allowBuildMore) { GetNextPrice = GetNextPrice };
        return true;
    }
}
