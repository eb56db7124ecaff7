using Harborside.Game.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>
/// Lost drivers ask the player for a building, one after another. The player answers by clicking a building of this kind.
/// </summary>
public sealed class TrafficTurmoilEvent(TrafficTurmoilProperties properties, Game game, Friend otherPlayer, VisitingIsland island)
    : BaseFriendEmergencyEvent(properties, game, otherPlayer, island)
{
    // Time for the last car to leave before the next one arrives.
    private const float SecondsBetweenDrivers = 0.8f;

    private readonly List<TrafficTurmoilQuest> _quests = [];
    private int _current;

    public event Action? ActiveQuestChangedEvent;

    /// <summary>The questions of all drivers, in order.</summary>
    public IReadOnlyList<TrafficTurmoilQuest> Quests => _quests;

    public TrafficTurmoilQuest CurrentQuest => _quests[_current];

    /// <summary>Whether all drivers have left, and at least one of them knows the way.</summary>
    public override bool CompletedSuccessfully => SuccessCount > 0 && _quests.TrueForAll(static quest => quest.QuestEnded);

    protected override bool IsComplete => SuccessCount == _quests.Count;

    private int SuccessCount => _quests.Count(static quest => quest.QuestSucceeded);

    public override Currencies GetRewards() => properties.RewardPerCompletedQuest * SuccessCount;

    protected override void StartPlaying()
    {
        PrepareQuests();
        if (_quests.Count == 0)
        {
            StopEvent(showEndDialog: false);
            return;
        }
        base.StartPlaying();
        Island.BuildingPressedEvent += OnBuildingPressed;
        Ask(0);
    }

    protected override void OnStopEvent()
    {
        Island.BuildingPressedEvent -= OnBuildingPressed;
        foreach (var quest in _quests)
            quest.Stop();
    }

    // Each driver asks for a different kind of building.
    private void PrepareQuests()
    {
        List<VisitingBuilding> candidates = [.. Island.GridObjectCollection.VisitingBuildings];
        if (candidates.Count < properties.MinBuildings || Island.GridObjectCollection.Roads.Count < properties.MinPaths)
            return;
        while (_quests.Count < properties.TrafficQuestAmountRange.PickRandom() && candidates.PickRandom() is { } target)
        {
            candidates.RemoveAll(building => building.Properties == target.Properties);
            var quest = new TrafficTurmoilQuest(target, properties.TrafficQuestTime, Game.GameRoutineRunner);
            quest.QuestEndedEvent += OnQuestEnded;
            _quests.Add(quest);
        }
    }

    private void Ask(int number)
    {
        if (CurrentState is not EventState.Playing)
            return;
        _current = number;
        CurrentQuest.StartQuest();
        ActiveQuestChangedEvent?.Invoke();
    }

    // The wanted building counts even if another one stands in front of it.
    private void OnBuildingPressed(IReadOnlyList<VisitingBuilding> buildings) =>
        CurrentQuest.SelectBuilding(buildings.FirstOrDefault(CurrentQuest.IsWanted, buildings[0]));

    private void OnQuestEnded(TrafficTurmoilQuest quest)
    {
        if (_current + 1 < _quests.Count)
        {
            Game.GameRoutineRunner.Invoke(() => Ask(_current + 1), SecondsBetweenDrivers);
            return;
        }
        AudioManager.PlayClip(Clip.SuccesPling);
        StopEvent(showEndDialog: true);
    }
}
