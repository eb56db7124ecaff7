using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>Creates the views of the running game, and keeps the game saved.</summary>
internal sealed class GameBootstrapper(SceneObject world) : Component
{
    protected override void OnFirstFrame()
    {
        if (Loader.LastSceneRequest is not IModelSceneRequest { Model: { Game: not null } model })
        {
            Log.Error("Scene was not loaded using Scene Loader!");
            return;
        }
        var stage = new GameStage(model, world, Object);
        Object.Add(new AutoSaver()).Initialize(model.StorageController);
        Object.Add(new SessionRestarter()).Initialize(model, stage.SceneLoader);
        AudioManager.RemoveRequestMusic(MusicScene.Welcome);
        AudioManager.RequestPlayMusic(MusicScene.Game);
    }
}
