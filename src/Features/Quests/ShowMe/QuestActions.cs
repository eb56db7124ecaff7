using System.Collections;
using Harborside.Game.World;

namespace Harborside.Game.Quests;

/// <summary>Base of what a "Show me" button does: it shows the player where to make progress with a quest.</summary>
public abstract class QuestActions(Game game)
{
    private IEnumerator? _performRoutine;

    protected Game Game => game;

    public void Perform()
    {
        Release();
        game.PopupManager.CloseAllOpenPopups();

        // There is nothing to show on a friend's island, so the player has to go home first.
        if (game.IslandsManager.IsVisiting)
            game.IslandsManager.OpenIsland(game.IslandsManager.LastOpenedIsland);
        _performRoutine = PerformRoutine();
        game.GameRoutineRunner.BeginRoutine(_performRoutine);
    }

    /// <summary>Stops what <see cref="Perform"/> has started.</summary>
    public void Release()
    {
        if (_performRoutine != null)
            game.GameRoutineRunner.HaltRoutine(_performRoutine);
        _performRoutine = null;
    }

    protected abstract IEnumerator PerformActions();

    /// <inheritdoc cref="QuestActionUtilities.OpenIslandRoutine(IslandsManager, WorldMap, IslandId)"/>
    protected IEnumerator OpenIsland(IslandId? islandId = null) => QuestActionUtilities.OpenIslandRoutine(
        game.IslandsManager, game.WorldMap, islandId ?? QuestActionUtilities.GetUnlockedIsland(game.IslandsManager));

    private IEnumerator PerformRoutine()
    {
        yield return PerformActions();
        _performRoutine = null;
    }
}
