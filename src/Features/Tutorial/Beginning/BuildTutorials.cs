using Harborside.Game.Buildings;
using Harborside.Game.Core;

namespace Harborside.Game.Tutorial;

/// <summary>A bed for the postwoman.</summary>
[Tutorial(TutorialType.BuildResidential)]
public sealed class BuildResidentialTutorial(TutorialDependencies dependencies) : BuildTutorial<ResidentialBuilding>(dependencies);

/// <summary>Her boat is still full of post.</summary>
[Tutorial(TutorialType.BuildCommunity)]
public sealed class BuildCommunityTutorial(TutorialDependencies dependencies) : BuildTutorial<CommunityBuilding>(dependencies);
