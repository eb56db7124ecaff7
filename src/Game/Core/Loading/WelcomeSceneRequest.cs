namespace Harborside.Game.Core;

/// <summary>Starts the game, also again after a start that failed.</summary>
public sealed class WelcomeSceneRequest(Model? model) : LoadModelSceneRequest(model)
{
    public override string SceneName =>
        Model?.Game is { Properties.FeatureFlagProperties.WelcomeSceneEnabled: false } ? SceneNames.Game : SceneNames.Welcome;
}
