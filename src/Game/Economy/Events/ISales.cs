using Harborside.Game.Buildings;

namespace Harborside.Game.Economy;

/// <summary>What those who set prices ask of the events. Nothing is on sale where there are none.</summary>
public interface ISales
{
    /// <summary>Land is on sale, or no longer.</summary>
    event Action? ExpansionSaleChangedEvent;

    /// <param name="instant">Whether it is the price of having it at once.</param>
    IDiscountEvent? FindBuildingSale(IBuildingProperties building, bool instant);

    /// <inheritdoc cref="FindBuildingSale"/>
    IDiscountEvent? FindUpgradeSale(IBuildingProperties building, bool instant);

    /// <param name="price">Cash and gold can be on sale apart from each other.</param>
    IDiscountEvent? FindExpansionSale(Currency price);

    /// <summary>The signs that the sale of land brings for land or water, frame by frame. Without any the usual ones stay.</summary>
    IReadOnlyList<Sprite>? FindExpansionSigns(bool isAfloat);

    /// <inheritdoc cref="FindBuildingSale"/>
    IDiscountEvent? FindIslandSale(bool instant);

    /// <summary>What experience is multiplied with: 1 without an event.</summary>
    decimal GetXPMultiplier();

    /// <summary>When there is no more of it; null without an event.</summary>
    DateTime? FindExtraXPEnd();
}
