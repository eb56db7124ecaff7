using System.Collections;
using Harborside.Game.World;

namespace Harborside.Game.Quests;

/// <summary>Shows land that is for sale.</summary>
public sealed class ShowExpansionOnIslandQuestAction(Core.Game game) : QuestActions(game)
{
    protected override IEnumerator PerformActions()
    {
        var island = GetUnlockedIsland(island => island.ExpansionManager.HasExpansionsLeft);
        yield return OpenIsland(island.IslandId);
        if (island.ExpansionManager.AllExpansionBlocks.FirstOrDefault(land => land.IsPlayerUnlockable) is { } land)
            island.CameraOperator.ScrollTo(land.GridArea.Center);
    }
}
