using Harborside.Game.Core;

namespace Harborside.Game.Tutorial;

/// <summary>Welcomes a new player and tells the story of the island.</summary>
[Tutorial(TutorialType.Start)]
public sealed class StartTutorial(TutorialDependencies dependencies) : TextTutorial<StartTutorial.TutorialState>(dependencies)
{
    public enum TutorialState
    {
        None = 0,
        WelcomeText = 1,
        IntroductionText = 2,
        BuildCityText = 3,
    }
}
