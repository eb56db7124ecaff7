using Harborside.Game.Buildings;

namespace Harborside.Game.Economy;

/// <summary>One building of a reward, with the look that it will have. Two of the same kind are still two.</summary>
public sealed class BuildingReward(IBuildingProperties building)
{
    public IBuildingProperties BuildingProperties => building;

    /// <summary>Drawn when it is first looked at: most rewards that the game data name never are.</summary>
    public IBuildingImageData BuildingImageData
    {
        get => field ??= new ManualBuildingImageData(AccessoryUtilities.GetRandomAccessoryIndex(building), Level: 0);
    }
}
