namespace Harborside.Game.Core;

/// <summary>Connects the views of the game scene to the running game, in the order in which they need each other.</summary>
internal sealed class GameBootstrapper : Component
{
    public required SceneLoader SceneLoader { get; init; }

    public required AutoSaver AutoSaver { get; init; }

    public required SessionRestarter SessionRestarter { get; init; }

    protected override void OnFirstFrame()
    {
        if (Loader.LastSceneRequest is not IModelSceneRequest { Model: { Game: not null } model })
        {
            Log.Error("Scene was not loaded using Scene Loader!");
            return;
        }
        AutoSaver.Initialize(model.StorageController);
        SessionRestarter.Initialize(model, SceneLoader);
        AudioManager.RemoveRequestMusic(MusicScene.Welcome);
        AudioManager.RequestPlayMusic(MusicScene.Game);
    }
}
