using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>What the surroundings of a building change: whether it has a road, and the boost of landmarks.</summary>
public abstract partial class Building
{
    private int _boostPercentage;

    public event Action<bool>? HasRoadChangedEvent;

    public bool HasRoad { get; private set; }

    public int ClampedBoostPercentage => Math.Clamp(_boostPercentage, 0, 100);

    /// <summary>Whether the building needs a road but has none.</summary>
    public bool LacksRoad => BuildingProperties.CheckForRoad && !HasRoad;

    public override void UpdateWithNeighbours()
    {
        base.UpdateWithNeighbours();
        var hasRoad = !BuildingProperties.CheckForRoad || (Island?.IsometricGrid.TouchesRoad(Area) ?? HasRoad);
        if (hasRoad == HasRoad)
            return;
        HasRoad = hasRoad;
        OnHasRoadChanged();
        HasRoadChangedEvent?.Invoke(hasRoad);
    }

    public void UpdateBoostPercentage()
    {
        if (Island == null)
            return;
        var boost = Island.BoostGrid.GetBoostInArea(Area);
        if (boost == _boostPercentage)
            return;
        _boostPercentage = boost;

        // Buildings under construction or demolition offer no housing and no jobs.
        if (State is BuildingState.Normal)
            OnBoostedPercentageChanged();
    }

    protected override void OnMoved()
    {
        base.OnMoved();
        UpdateWithNeighbours();
        UpdateBoostPercentage();
    }

    protected virtual void OnHasRoadChanged()
    {
    }

    protected virtual void OnBoostedPercentageChanged()
    {
    }
}
