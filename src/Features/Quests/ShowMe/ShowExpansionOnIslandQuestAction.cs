using System.Collections;

namespace Harborside.Game.Quests;

/// <summary>Shows the nearest expansion that the player can buy.</summary>
public sealed class ShowExpansionOnIslandQuestAction(Game game) : QuestActions(game)
{
    protected override IEnumerator PerformActions()
    {
        var island = GetUnlockedIsland(island => island.ExpansionManager.HasExpansionsLeft);
        yield return OpenIsland(island.IslandId);
        island.CameraOperator.ScrollToClosestExpansion();
    }
}
