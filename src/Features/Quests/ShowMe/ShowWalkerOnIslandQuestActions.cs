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
        var islands = Game.IslandsManager;
        var walker = (islands.CurrentIsland is Island current ? Find(current.WalkerSpawnerManager.FindWalker) : null) ?? Find(islands.FindWalker);
        yield return OpenIsland(walker?.IslandId);
        if (walker != null)
            Game.IslandsManager.CurrentIsland!.CameraOperator.ScrollTo(walker);
        else
            (Game.IslandsManager.CurrentIsland as IRoadBuilderIsland)?.RoadBuilder.StartProcess(walkerTypes[0].ToRoadType());
    }

    private Walker? Find(Func<Func<Walker, bool>, Walker?> findWalker) =>
        findWalker(walker => IsWanted(walker) && walker.WalkerBalloon != null) ?? findWalker(IsWanted);

    private bool IsWanted(Walker walker) => walkerTypes.Contains(walker.WalkerType);
}
