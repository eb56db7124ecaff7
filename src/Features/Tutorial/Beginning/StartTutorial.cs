using Harborside.Game.Core;

namespace Harborside.Game.Tutorial;

/// <summary>The mayor has arrived, sixty years late.</summary>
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
