using System.Collections;
using Harborside.Game.World;

namespace Harborside.Game.Quests;

/// <summary>Leads the player to where he can get on with a quest. Each time it begins anew.</summary>
public abstract class QuestActions(Core.Game game)
{
    private IEnumerator? _performRoutine;

    protected Core.Game Game => game;

    public void Perform()
    {
        Release();
        game.PopupManager.CloseAllOpenPopups();

        // Whatever can be shown is at home.
        if (game.IslandsManager.IsVisiting)
            game.IslandsManager.OpenIsland(game.IslandsManager.LastOpenedIsland);
        _performRoutine = PerformRoutine();
        game.GameRoutineRunner.BeginRoutine(_performRoutine);
    }

    /// <summary>Gives up what it is about to show.</summary>
    public void Release()
    {
        if (_performRoutine != null)
            game.GameRoutineRunner.HaltRoutine(_performRoutine);
        _performRoutine = null;
    }

    protected abstract IEnumerator PerformActions();

    /// <summary>The island on which the player is, or the first one, if it passes.</summary>
    protected Island GetUnlockedIsland(Func<Island, bool>? predicate = null) =>
        game.IslandsManager.CurrentIsland is Island current && predicate?.Invoke(current) != false
            ? current
            : game.IslandsManager.FindUnlockedIsland(predicate) ?? game.IslandsManager.Islands[0];

    /// <summary>Waits until the player can see it. It is his own, also while he visits somebody who has one of that name.</summary>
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
