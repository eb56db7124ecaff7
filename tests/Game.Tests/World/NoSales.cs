using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.Tests.World;

/// <summary>Sales without any discount, for tests that need regular prices.</summary>
internal sealed class NoSales : ISales
{
    public event Action? ExpansionSaleChangedEvent
    {
        add { }
        remove { }
    }

    public decimal XPMultiplier { get; set; } = 1;

    public IDiscountEvent? FindBuildingSale(IBuildingProperties building, bool instant) => null;

    public IDiscountEvent? FindUpgradeSale(IBuildingProperties building, bool instant) => null;

    public IDiscountEvent? FindExpansionSale(Currency price) => null;

    public IReadOnlyList<Sprite>? FindExpansionSigns(bool isAfloat) => null;

    public IDiscountEvent? FindIslandSale(bool instant) => null;

    public decimal GetXPMultiplier() => XPMultiplier;

    public DateTime? FindExtraXPEnd(IBuilding? building, IBuildingProperties properties, BuildingObtainSource obtainSource) => null;
}
