using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>A building that the player buys.</summary>
/// <param name="allowBuildMore">Whether the player may go on with the same building.</param>
public sealed class ShopBuildingBuilderRequest(
    IBuildingProperties properties, IBuildingImageData imageData, Currency price, int durationSeconds, bool allowBuildMore)
    : BuildingBuilderRequest(properties, price, durationSeconds)
{
    /// <summary>Knows what it costs at any time, and whether the player may have one more. Without it nothing ever changes.</summary>
    public BuildingsManager? BuildingsManager { get; init; }

    public override bool IsValid => BuildingsManager?.CanBeBought((BuildingProperties)BuildingProperties) != false;

    public override IBuildingImageData BuildingImageData => imageData;

    public override BuildingSource BuildingSource => BuildingSource.Shop;

    /// <summary>What the copies so far were paid with decides the price of the next ones.</summary>
    public override BuildingObtainSource BuildingObtainSource =>
        Price.IsMatchingName(CurrencyType.Cash) ? BuildingObtainSource.ShopCash : BuildingObtainSource.ShopGold;

    public override bool IsNewBuilding => true;

    public override Currency CurrentPrice => BuildingsManager is not { } manager ? Price
        : DurationSeconds < BuildingProperties.ConstructionDurationSeconds ? manager.GetInstantConstructionCost(BuildingProperties)
        : manager.GetConstructionCost(BuildingProperties);

    /// <summary>Flowers come in rows. Whoever builds a house may want no other.</summary>
    public override bool TryCreateNextRequest(bool isWanted, [NotNullWhen(true)] out BuildingBuilderRequest? next)
    {
        next = allowBuildMore && (isWanted || BuildingProperties.BuildingType.IsDecoration())
            ? new ShopBuildingBuilderRequest(BuildingProperties, imageData, CurrentPrice, DurationSeconds, allowBuildMore)
            {
                BuildingsManager = BuildingsManager,
            }
            : null;
        return next != null;
    }
}
