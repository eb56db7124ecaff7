using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>Several buildings of a friend's town burn. The player earns a reward for each fire that they put out in time.</summary>
public sealed class BurningBuildingsEvent : TimedFriendEmergencyEvent
{
    private readonly BurningBuildingsProperties _properties;

    public BurningBuildingsEvent(BurningBuildingsProperties properties, Game game, Friend otherPlayer, VisitingIsland island)
        : base(properties, game, otherPlayer, island)
    {
        _properties = properties;

        Fires =
        [
            .. island.GridObjectCollection.VisitingBuildings.Shuffle()
                .Take(properties.FireAmount.PickRandom())
                .Select(building => new BurningBuildingProgressor(building, properties.ExtinguishAttemptsPerFire.PickRandom())),
        ];
        foreach (var fire in Fires)
            fire.ProgressChangedEvent += OnProgressChanged;
    }

    /// <summary>Raised for each bucket of water except the last one.</summary>
    public event Action? ProgressChangedEvent;

    /// <summary>All fires, including those that are out.</summary>
    public IReadOnlyList<BurningBuildingProgressor> Fires { get; }

    public Currencies RewardPerExtinguishedBuilding => _properties.RewardPerExtinguishedBuilding;

    public int TotalFireCount => Fires.Count;

    public int FiresExtinguishedCount => Fires.Count(fire => fire.IsCompleted);

    public bool DidExtinguishAllFires => TotalFireCount > 0 && FiresExtinguishedCount == TotalFireCount;

    public override bool CompletedSuccessfully => FiresExtinguishedCount > 0;

    protected override bool IsComplete => DidExtinguishAllFires;

    /// <summary>Returns how many fires are out. Those that still burn count in part.</summary>
    public float GetTotalCompletionPercentage() => Fires.Sum(fire => fire.CompletionPercentage);

    public override Currencies GetRewards() => RewardPerExtinguishedBuilding * FiresExtinguishedCount;

    // The reward doesn't change any more, so no other fire may go out.
    protected override void OnStopEvent()
    {
        base.OnStopEvent();
        foreach (var fire in Fires)
            fire.IsOver = true;
    }

    protected override void OnEnded()
    {
        foreach (var fire in Fires)
            fire.Dispose();
    }

    private void OnProgressChanged()
    {
        if (DidExtinguishAllFires)
            StopEvent(showEndDialog: true);
        else
            ProgressChangedEvent?.Invoke();
    }
}
