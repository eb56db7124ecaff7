namespace Harborside.Game.Core;

/// <summary>Starts the game at the start of the program, and again after a failed start.</summary>
public sealed class WelcomeSceneRequest(Model? model) : LoadModelSceneRequest(model)
{
    public override string SceneName =>
        Model?.Game?.Properties.FeatureFlagProperties.WelcomeSceneEnabled.Value == false ? SceneNames.Game : SceneNames.Welcome;
}
