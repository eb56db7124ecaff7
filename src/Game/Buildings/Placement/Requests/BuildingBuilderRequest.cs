using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>
/// What the player wants to place: the building, its price and its construction time. While the player looks for a position, a sale may end
/// or the building may be gone. Therefore <see cref="IsValid"/> and <see cref="CurrentPrice"/> are checked again before the player pays.
/// </summary>
public abstract class BuildingBuilderRequest(IBuildingProperties buildingProperties, Currency price, int durationSeconds)
{
    public IBuildingProperties BuildingProperties => buildingProperties;

    /// <summary>The price that the player has seen.</summary>
    public Currency Price { get; private set; } = price;

    /// <summary>Whether the player can still get the building.</summary>
    public abstract bool IsValid { get; }

    public int DurationSeconds => durationSeconds;

    public bool IsInstantBuild => durationSeconds < 1;

    public abstract IBuildingImageData BuildingImageData { get; }

    public abstract BuildingSource BuildingSource { get; }

    public abstract BuildingObtainSource BuildingObtainSource { get; }

    /// <summary>False for a building that the player has placed before.</summary>
    public abstract bool IsNewBuilding { get; }

    /// <summary>The number of copies of the building that the player has left to place, if it is known.</summary>
    public virtual int? AmountRemaining => null;

    /// <summary>What the building costs now. It differs from <see cref="Price"/> if, for example, a sale has ended meanwhile.</summary>
    public virtual Currency CurrentPrice => Price;

    /// <summary>Takes over the current price. Call it before the price is shown again, never from a check.</summary>
    public void UpdatePrice() => Price = CurrentPrice;

    /// <summary>Creates the request with which the player can continue after placing this building.</summary>
    public virtual bool TryCreateNextRequest([NotNullWhen(true)] out BuildingBuilderRequest? next)
    {
        next = null;
        return false;
    }

    public virtual void OnBuildingBuilt(IBuilding building) => building.SetAccessoryIndex(BuildingImageData.AccessoryIndex);
}
