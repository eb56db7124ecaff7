using Harborside.Game.Buildings;
using Harborside.Game.Core;

namespace Harborside.Game.Tutorial;

/// <summary>
/// Shows that buildings of the same kind can look different, with two residential buildings as examples. At present no
/// <see cref="TutorialSequence"/> contains it, so it never begins.
/// </summary>
[Tutorial(TutorialType.BuildingVariations)]
public sealed class BuildingVariationsTutorial(TutorialDependencies dependencies)
    : TextTutorial<BuildingVariationsTutorial.TutorialState>(dependencies)
{
    public enum TutorialState
    {
        None = 0,
        FoundNewFeature = 1,
        LooksIdentical = 2,
        ButItsNot = 3,
        TakeACloserLook = 4,
        NowCompare = 5,
        SpotTheDifferences = 6,
        MultipleVariations = 7,
        DiscoverThemAll = 8,
    }

    public ResidentialBuilding? BuildingA { get; private set; }

    public ResidentialBuilding? BuildingB { get; private set; }

    protected override bool HasMetHardStartRequirements => base.HasMetHardStartRequirements && FindBuildings();

    protected override void Deinitialize()
    {
        base.Deinitialize();
        (BuildingA, BuildingB) = (null, null);
    }

    private bool FindBuildings()
    {
        var buildings = CurrentIsland!.GridObjectCollection;
        if (buildings.Buildings.Contains(BuildingA) && buildings.Buildings.Contains(BuildingB))
            return true;
        var pair = buildings.FindBuildings<ResidentialBuilding>(building => building is { State: BuildingState.Normal, IsUpgrading: false })
            .GroupBy(building => building.Properties.BaseKey)
            .Select(group => group.DistinctBy(building => building.AccessoryIndexUsage.AccessoryIndex).Take(2).ToArray())
            .FirstOrDefault(pair => pair.Length == 2);
        (BuildingA, BuildingB) = (pair?[0], pair?[1]);
        return pair != null;
    }
}
