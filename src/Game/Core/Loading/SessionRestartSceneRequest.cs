namespace Harborside.Game.Core;

/// <summary>Begins a fresh session and opens the island again on which the player was.</summary>
public sealed class SessionRestartSceneRequest(Model? model) : LoadModelSceneRequest(model)
{
    public override string SceneName => Model != null ? SceneNames.Game : SceneNames.Welcome;
}
