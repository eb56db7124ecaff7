using System.Collections;
using Harborside.Game.Buildings;

namespace Harborside.Game.Quests;

/// <summary>Opens an island and starts the road tool.</summary>
public sealed class BuildRoadsOnIslandQuestActions(Game game) : QuestActions(game)
{
    protected override IEnumerator PerformActions()
    {
        yield return OpenIsland();
        (Game.IslandsManager.CurrentIsland as IRoadBuilderIsland)?.RoadBuilder.StartProcess(RoadType.Road);
    }
}
