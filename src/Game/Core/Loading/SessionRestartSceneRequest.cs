using Harborside.Game.World;

namespace Harborside.Game.Core;

/// <summary>Starts a new session, and opens the island on which the player was.</summary>
public sealed class SessionRestartSceneRequest(Model? model, bool isSaved = false) : LoadModelSceneRequest(model, isSaved)
{
    // Null during a visit, because the visit ends with the old session.
    private readonly IslandId? _openIsland = (model?.Game?.IslandsManager.CurrentIsland as Island)?.IslandId;

    public override string SceneName => Model != null ? SceneNames.Game : SceneNames.Welcome;

    protected override void OnGameStarted(Model model)
    {
        if (_openIsland is { } island)
            model.Game!.IslandsManager.OpenIsland(island);
    }
}
