using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>The request to buy a building.</summary>
/// <param name="allowBuildMore">Whether the player may continue with another copy of a decoration.</param>
public sealed class ShopBuildingBuilderRequest(
    IBuildingProperties properties, IBuildingImageData imageData, Currency price, int durationSeconds, bool allowBuildMore)
    : BaseShopBuildingBuilderRequest(properties, imageData, price, durationSeconds)
{
    /// <summary>
    /// Provides current prices and checks whether the player may buy another copy. If null, the price never changes and the request stays
    /// valid.
    /// </summary>
    public BuildingsManager? BuildingsManager { get; init; }

    public override bool IsValid => BuildingsManager?.CanBeBought((BuildingProperties)BuildingProperties) != false;

    /// <summary>Saved with the building, because the price of further copies depends on how the earlier ones were paid.</summary>
    public override BuildingObtainSource BuildingObtainSource =>
        Price.IsMatchingName(CurrencyType.Cash) ? BuildingObtainSource.ShopCash : BuildingObtainSource.ShopGold;

    public override Currency CurrentPrice => BuildingsManager is not { } manager ? Price
        : DurationSeconds < BuildingProperties.ConstructionDurationSeconds ? manager.GetInstantConstructionPrice(BuildingProperties)
        : manager.GetConstructionPrice(BuildingProperties);

    /// <summary>Continues with decorations. Each further copy costs as much as the first.</summary>
    public override bool TryCreateNextRequest([NotNullWhen(true)] out BuildingBuilderRequest? next)
    {
        next = allowBuildMore && BuildingProperties.BuildingType.IsDecoration()
            ? new ShopBuildingBuilderRequest(BuildingProperties, BuildingImageData, Price, DurationSeconds, allowBuildMore)
            : null;
        return next != null;
    }
}
