using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>What the player wants to place: which building, for what price, and how long it takes to build.</summary>
public abstract class BuildingBuilderRequest(IBuildingProperties buildingProperties, Currency price, int durationSeconds)
{
    public IBuildingProperties BuildingProperties => buildingProperties;

    public Currency Price => price;

    public int DurationSeconds => durationSeconds;

    public bool IsInstantBuild => durationSeconds < 1;

    public abstract IBuildingImageData BuildingImageData { get; }

    public abstract BuildingSource BuildingSource { get; }

    public abstract BuildingObtainSource BuildingObtainSource { get; }

    /// <summary>False for a building that the player had placed before.</summary>
    public abstract bool IsNewBuilding { get; }

    /// <summary>How many of these the player has to place, if that is known.</summary>
    public virtual int? AmountRemaining => null;

    /// <summary>What the player may go on with when this one is placed.</summary>
    /// <param name="isWanted">Whether he has asked for it.</param>
    public virtual bool TryCreateNextRequest(bool isWanted, [NotNullWhen(true)] out BuildingBuilderRequest? next)
    {
        next = null;
        return false;
    }

    public virtual void OnBuildingBuilt(IBuilding building) => building.SetAccessoryIndex(BuildingImageData.AccessoryIndex);
}
