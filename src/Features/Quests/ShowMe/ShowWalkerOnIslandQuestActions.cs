using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.World;

namespace Harborside.Game.Quests;

/// <summary>Shows a walker, preferably one with a balloon. If there is none, starts the road tool.</summary>
public sealed class ShowWalkerOnIslandQuestActions(Game game, params IReadOnlyList<WalkerType> walkerTypes)
    : QuestActions(game)
{
    protected override IEnumerator PerformActions()
    {
        var walker = (Game.IslandsManager.CurrentIsland is Island current ? FindWalker([current]) : null)
            ?? FindWalker(Game.IslandsManager.Islands.Where(island => island.IsActive));
        yield return OpenIsland(walker?.IslandId ?? GetUnlockedIsland().IslandId);
        if (walker != null)
            Game.IslandsManager.CurrentIsland!.CameraOperator.ScrollTo(walker.Position);
        else
            (Game.IslandsManager.CurrentIsland as IRoadBuilderIsland)?.RoadBuilder.StartProcess(walkerTypes[0].ToRoadType());
    }

    private Walker? FindWalker(IEnumerable<BaseIsland> islands) => islands
        .SelectMany(island => island.WalkerSpawnerManager.AllActiveRoadAgents)
        .Where(walker => walkerTypes.Contains(walker.WalkerType))
        .MaxBy(static walker => walker.WalkerBalloon != null);
}
