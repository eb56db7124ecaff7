using System.Collections;
using Harborside.Game.World;

namespace Harborside.Game.Quests;

/// <summary>Shows the next island on the map. When all are open there is nothing to show.</summary>
public sealed class ShowIslandOnWorldMapQuestActions(Core.Game game) : QuestActions(game)
{
    protected override IEnumerator PerformActions()
    {
        var islandId = IslandExtensions.AllRegularIslandIds.FirstOrDefault(Game.WorldMap.CanIslandBeUnlocked, IslandId.None);
        if (islandId == IslandId.None)
            yield break;
        Game.IslandsManager.CloseCurrentIsland();
        yield return new WaitUntil(() => Game.WorldMap.IsVisible);
        Game.WorldMap.SelectIsland(islandId);
    }
}
