using System.Collections;
using Harborside.Game.World;

namespace Harborside.Game.Quests;

/// <summary>Shows the next island that can be unlocked on the world map. Does nothing if there is none.</summary>
public sealed class ShowIslandOnWorldMapQuestActions(Game game) : QuestActions(game)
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
