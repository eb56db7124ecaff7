using Harborside.Game.Core;

namespace Harborside.Game.Tutorial;

/// <summary>Explains that the number of cranes limits how many buildings can be constructed at the same time.</summary>
[Tutorial(TutorialType.Cranes)]
public sealed class CranesTutorial(TutorialDependencies dependencies) : TextTutorial<CranesTutorial.TutorialState>(dependencies)
{
    public enum TutorialState
    {
        None = 0,
        LimitText = 1,
        HireText = 2,
    }

    public int CraneCount => Game.CraneManager.TotalCraneCount;
}
