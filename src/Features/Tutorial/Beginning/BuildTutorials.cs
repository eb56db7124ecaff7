using Harborside.Game.Buildings;
using Harborside.Game.Core;

namespace Harborside.Game.Tutorial;

/// <summary>Teaches how to build a residential building.</summary>
[Tutorial(TutorialType.BuildResidential)]
public sealed class BuildResidentialTutorial(TutorialDependencies dependencies) : BuildTutorial<ResidentialBuilding>(dependencies);

/// <summary>Teaches how to build a commercial building.</summary>
[Tutorial(TutorialType.BuildCommercial)]
public sealed class BuildCommercialTutorial(TutorialDependencies dependencies) : BuildTutorial<CommercialBuilding>(dependencies);

/// <summary>Teaches how to build a community building.</summary>
[Tutorial(TutorialType.BuildCommunity)]
public sealed class BuildCommunityTutorial(TutorialDependencies dependencies) : BuildTutorial<CommunityBuilding>(dependencies);
