using System.Collections;

namespace Harborside.Game.Core;

/// <summary>Takes the player from the welcome scene into the game.</summary>
public sealed class GameSceneRequest(Model model) : SceneRequest, IModelSceneRequest
{
    public override string SceneName => SceneNames.Game;

    public override string LoaderSceneName => SceneNames.Loading;

    public Model Model { get; } = model;

    protected override IEnumerator LoadDuringSceneSwitch()
    {
        yield break;
    }
}
