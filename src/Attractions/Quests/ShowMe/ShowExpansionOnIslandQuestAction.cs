using System.Collections;
using Harborside.Game.World;

namespace Harborside.Game.Quests;

/// <summary>Shows land that is for sale.</summary>
public sealed class ShowExpansionOnIslandQuestAction(Core.Game game) : QuestActions(game)
{
    protected override IEnumerator PerformActions()
    {
        yield return OpenIsland(GetUnlockedIsland(island => island.ExpansionManager.HasExpansionsLeft).IslandId);
        Game.IslandsManager.CurrentIsland!.CameraOperator.ScrollToClosestExpansion();
    }
}
