using System.Collections;
using Harborside.Game.Backend;
using Harborside.Game.World;

namespace Harborside.Game.Core;

/// <summary>
/// Takes the player from the welcome scene into the game. When it has turned out since that another town counts than the one that was
/// loaded, it is that one.
/// </summary>
public sealed class GameSceneRequest(Model model) : SceneRequest, IModelSceneRequest
{
    public override string SceneName => SceneNames.Game;

    public override string LoaderSceneName => SceneNames.Loading;

    public Model Model { get; } = model;

    public override void Prepare()
    {
        WorldMapScene.ReadAhead();
        if (Model.Game?.IslandsManager.CurrentIsland is { } island)
            Application.Current.StartRoutine(FirstSight.FetchRoutine(island));
    }

    protected override IEnumerator LoadDuringSceneSwitch()
    {
        if (Model.Forever.GameServer.TavrinServer.CloudStorage.LastResolutionResult is not ConflictResolver.ConflictSolution.PickCloud)
            yield break;
        Model.StorageController.Save();
        Model.StartGame();
    }
}
