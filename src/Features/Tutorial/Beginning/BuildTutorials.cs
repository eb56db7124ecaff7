using Harborside.Game.Buildings;
using Harborside.Game.Core;

namespace Harborside.Game.Tutorial;

/// <summary>Teaches how to build a residential building.</summary>
[Tutorial(TutorialType.BuildResidential)]
public sealed class BuildResidentialTutorial(TutorialDependencies dependencies) : BuildTutorial(dependencies)
{
    protected override bool IsCorrectBuildingType(IBuilding building) => building is ResidentialBuilding;
}

/// <summary>Teaches how to build a commercial building.</summary>
[Tutorial(TutorialType.BuildCommercial)]
public sealed class BuildCommercialTutorial(TutorialDependencies dependencies) : BuildTutorial(dependencies)
{
    protected override bool IsCorrectBuildingType(IBuilding building) => building is CommercialBuilding;
}

/// <summary>Teaches how to build a community building.</summary>
[Tutorial(TutorialType.BuildCommunity)]
public sealed class BuildCommunityTutorial(TutorialDependencies dependencies) : BuildTutorial(dependencies)
{
    protected override bool IsCorrectBuildingType(IBuilding building) => building is CommunityBuilding;
}
