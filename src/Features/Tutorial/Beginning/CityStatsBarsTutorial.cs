using Harborside.Game.Core;

namespace Harborside.Game.Tutorial;

/// <summary>Explains the bars that show the state of the town. It is the last of the initial tutorials.</summary>
[Tutorial(TutorialType.CityStatsBars)]
public sealed class CityStatsBarsTutorial(TutorialDependencies dependencies) : TextTutorial<CityStatsBarsTutorial.TutorialState>(dependencies)
{
    public enum TutorialState
    {
        None = 0,
        BarsText = 1,
        GoodLuckText = 2,
    }
}
