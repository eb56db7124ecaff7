using System.Collections;
using Harborside.Game.World;

namespace Harborside.Game.Quests;

/// <summary>Opens the world map.</summary>
public class ShowWorldMapQuestActions(Game game) : QuestActions(game)
{
    protected override IEnumerator PerformActions()
    {
        Game.IslandsManager.CloseCurrentIsland();
        yield return new WaitUntil(() => Game.WorldMap.IsVisible);
    }
}

/// <summary>Shows the next island that can be unlocked on the world map. Does nothing if there is none.</summary>
public sealed class ShowIslandOnWorldMapQuestActions(Game game) : ShowWorldMapQuestActions(game)
{
    protected override IEnumerator PerformActions()
    {
        var islandId = IslandExtensions.AllRegularIslandIds.FirstOrDefault(Game.WorldMap.CanIslandBeUnlocked, IslandId.None);
        if (islandId == IslandId.None)
            yield break;
        yield return base.PerformActions();
        Game.WorldMap.SelectIsland(islandId);
    }
}
