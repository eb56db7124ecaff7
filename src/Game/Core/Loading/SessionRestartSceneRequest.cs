using Harborside.Game.World;

namespace Harborside.Game.Core;

/// <summary>Begins a fresh session and opens the island again on which the player was.</summary>
public sealed class SessionRestartSceneRequest(Model? model, bool isSaved = false) : LoadModelSceneRequest(model, isSaved)
{
    // A friend's island can't be opened again: the visit ended with the old session.
    private readonly IslandId? _openIsland = (model?.Game?.IslandsManager.CurrentIsland as Island)?.IslandId;

    public override string SceneName => Model != null ? SceneNames.Game : SceneNames.Welcome;

    protected override void OnGameStarted(Model model)
    {
        if (_openIsland is { } island)
            model.Game!.IslandsManager.OpenIsland(island);
    }
}
