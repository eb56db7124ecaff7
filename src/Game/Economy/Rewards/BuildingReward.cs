using Harborside.Game.Buildings;

namespace Harborside.Game.Economy;

/// <summary>A building in a reward, with its variation. Compared by reference, so two equal buildings count separately.</summary>
public sealed class BuildingReward(IBuildingProperties building)
{
    public IBuildingProperties BuildingProperties => building;

    /// <summary>Created on first use, because most rewards in the game data are never shown.</summary>
    public IBuildingImageData BuildingImageData
    {
        get => field ??= new ManualBuildingImageData(AccessoryUtilities.GetRandomAccessoryIndex(building), Level: 0);
    }
}
