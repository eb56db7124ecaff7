using Harborside.Game.Buildings;

namespace Harborside.Game.Economy;

/// <summary>The discounts and bonuses of the running events. Without events there are none.</summary>
public interface ISales
{
    /// <summary>Raised when a sale of expansions begins or ends.</summary>
    event Action? ExpansionSaleChangedEvent;

    /// <param name="instant">Whether this is the price without a waiting time.</param>
    IDiscountEvent? FindBuildingSale(IBuildingProperties building, bool instant);

    /// <inheritdoc cref="FindBuildingSale"/>
    IDiscountEvent? FindUpgradeSale(IBuildingProperties building, bool instant);

    /// <param name="price">Prices in cash and in gold can have separate sales.</param>
    IDiscountEvent? FindExpansionSale(Currency price);

    /// <summary>Returns the frames of the signs on expansions during a sale, for land or water. Null to keep the usual signs.</summary>
    IReadOnlyList<Sprite>? FindExpansionSigns(bool isAfloat);

    /// <inheritdoc cref="FindBuildingSale"/>
    IDiscountEvent? FindIslandSale(bool instant);

    /// <summary>Returns the multiplier for experience; 1 without an event.</summary>
    decimal GetXPMultiplier();

    /// <summary>Returns when this multiplier ends. Null without an event, and for buildings that give no experience.</summary>
    /// <param name="building">Null if the player doesn't have the building yet.</param>
    DateTime? FindExtraXPEnd(IBuilding? building, IBuildingProperties properties, BuildingObtainSource obtainSource);
}
