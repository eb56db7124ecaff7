using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.World;

namespace Harborside.Game.Core;

/// <summary>Connects the views of the game scene to the running game, in the order in which they need each other.</summary>
internal sealed class GameBootstrapper : Component
{
    public required IslandsManagerView IslandsManagerView { get; init; }

    public required InputDisableRequestHandler InputDisableRequestHandler { get; init; }

    public required IslandInputLayerMask IslandInputLayerMask { get; init; }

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
        var game = model.Game;
        IslandsManagerView.Initialize(game.IslandsManager, new IslandViewDependencies(
            game.Timing, new InputFilters(), new GridTileViewDependencies(game), InputDisableRequestHandler, IslandInputLayerMask));
        AutoSaver.Initialize(model.StorageController);
        SessionRestarter.Initialize(model, SceneLoader);
        AudioManager.RemoveRequestMusic(MusicScene.Welcome);
        AudioManager.RequestPlayMusic(MusicScene.Game);
    }
}
