using System.Collections;
using Harborside.Game.World;

namespace Harborside.Game.Quests;

/// <summary>Shows the nearest expansion that the player can buy.</summary>
public sealed class ShowExpansionOnIslandQuestAction(Game game) : QuestActions(game)
{
    protected override IEnumerator PerformActions()
    {
        yield return QuestActionUtilities.OpenIslandRoutine(
            Game.IslandsManager, Game.WorldMap, static island => island.ExpansionManager.HasExpansionsLeft);
        (Game.IslandsManager.CurrentIsland as Island)?.CameraOperator.ScrollToClosestExpansion();
    }
}
