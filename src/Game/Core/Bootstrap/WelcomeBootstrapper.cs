namespace Harborside.Game.Core;

/// <summary>Connects the title screen to the model, or says that there is none.</summary>
internal sealed class WelcomeBootstrapper : Component
{
    public required Button Play { get; init; }

    public required SceneLoader SceneLoader { get; init; }

    public required AutoSaver AutoSaver { get; init; }

    protected override void OnFirstFrame()
    {
        if (Loader.LastSceneRequest is not LoadModelSceneRequest request)
        {
            Log.Error("Scene was not loaded using Scene Loader!");
            return;
        }
        if (request.Model is { } model)
        {
            AutoSaver.Initialize(model.StorageController);
            Play.Clicked += () => SceneLoader.LoadScene(new GameSceneRequest(model));
        }
        AudioManager.RequestPlayMusic(MusicScene.Welcome);
    }
}
