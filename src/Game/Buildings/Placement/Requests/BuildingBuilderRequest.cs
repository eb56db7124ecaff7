using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>
/// What the player wants to place: which building, for what price, and how long it takes to build. Between his wish and the placing he may have
/// travelled, laid a street or looked for money. So it is asked again whenever it is handed to him, and before he pays.
/// </summary>
public abstract class BuildingBuilderRequest(IBuildingProperties buildingProperties, Currency price, int durationSeconds)
{
    public IBuildingProperties BuildingProperties => buildingProperties;

    /// <summary>What he was shown.</summary>
    public Currency Price { get; private set; } = price;

    /// <summary>Whether it can still be had.</summary>
    public abstract bool IsValid { get; }

    public int DurationSeconds => durationSeconds;

    public bool IsInstantBuild => durationSeconds < 1;

    public abstract IBuildingImageData BuildingImageData { get; }

    public abstract BuildingSource BuildingSource { get; }

    public abstract BuildingObtainSource BuildingObtainSource { get; }

    /// <summary>False for a building that the player had placed before.</summary>
    public abstract bool IsNewBuilding { get; }

    /// <summary>How many of these the player has to place, if that is known.</summary>
    public virtual int? AmountRemaining => null;

    /// <summary>What it costs now. It differs from <see cref="Price"/> if, for example, a sale has ended meanwhile.</summary>
    public virtual Currency CurrentPrice => Price;

    /// <summary>Takes over the current price. Call it before the price is shown again, never from a check.</summary>
    public void UpdatePrice() => Price = CurrentPrice;

    /// <summary>What the player may go on with when this one is placed.</summary>
    /// <param name="isWanted">Whether he has asked for it.</param>
    public virtual bool TryCreateNextRequest(bool isWanted, [NotNullWhen(true)] out BuildingBuilderRequest? next)
    {
        next = null;
        return false;
    }

    public virtual void OnBuildingBuilt(IBuilding building) => building.SetAccessoryIndex(BuildingImageData.AccessoryIndex);
}
