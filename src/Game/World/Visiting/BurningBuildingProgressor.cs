namespace Harborside.Game.World;

/// <summary>The fire on a building of a visited island, and how many buckets of water the player has poured on it.</summary>
public sealed class BurningBuildingProgressor : IDisposable
{
    /// <param name="target">The number of buckets that put out the fire.</param>
    public BurningBuildingProgressor(VisitingBuilding building, int target)
    {
        (Building, Target) = (building, target);
        building.SetBurningBuildingProgressor(this);
    }

    public event Action? ProgressChangedEvent;

    public VisitingBuilding Building { get; }

    public int Target { get; }

    public int Progress { get; private set; }

    public bool IsCompleted => Progress >= Target;

    public float CompletionPercentage => IsCompleted ? 1 : (float)Progress / Target;

    public int ProgressLeft => Math.Max(Target - Progress, 0);

    /// <summary>Whether play has ended, so that water which is still falling changes nothing.</summary>
    public bool IsOver { get; set; }

    public void AddProgress(int step = 1)
    {
        if (IsCompleted || IsOver)
            return;
        Progress += step;
        ProgressChangedEvent?.Invoke();
    }

    /// <summary>Removes the fire from its building.</summary>
    public void Dispose() => Building.RemoveBurningBuildingProgressor();
}
