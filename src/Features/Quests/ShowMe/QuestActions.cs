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

    /// <summary>Gets the current island, or the first other one, that satisfies the condition.</summary>
    protected Island GetUnlockedIsland(Func<Island, bool>? predicate = null) =>
        game.IslandsManager.CurrentIsland is Island current && predicate?.Invoke(current) != false
            ? current
            : game.IslandsManager.FindUnlockedIsland(predicate) ?? game.IslandsManager.Islands[0];

    /// <summary>Opens one of the player's own islands and waits until it is visible.</summary>
    protected IEnumerator OpenIsland(IslandId islandId)
    {
        if (game.IslandsManager.GetIsland(islandId) is not { IsActive: true } island)
            yield break;
        game.IslandsManager.OpenIsland(island);
        yield return new WaitUntil(() => game.IslandsManager.CurrentIsland == island && !game.WorldMap.IsVisible);
    }

    private IEnumerator PerformRoutine()
    {
        yield return PerformActions();
        _performRoutine = null;
    }
}
