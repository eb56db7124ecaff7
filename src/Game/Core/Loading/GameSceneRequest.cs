using System.Collections;
using Harborside.Game.Backend;
using Harborside.Game.World;

namespace Harborside.Game.Core;

/// <summary>
/// Leads from the welcome scene into the game. If the player has chosen the cloud save, the game is created again from it.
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
            Application.Current.StartRoutine(IslandPreloader.FetchRoutine(island));
    }

    protected override IEnumerator LoadDuringSceneSwitch()
    {
        if (Model.Forever.GameServer.TavrinServer.CloudStorage.Step is CloudSaveStep.CloudChosen)
            Model.StartCloudSave();
        yield break;
    }
}
