using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>A burning building, and how many buckets of water the player has poured on it.</summary>
/// <param name="target">The number of buckets that put out the fire.</param>
public sealed class BurningBuildingProgressor(VisitingBuilding building, int target)
{
    public event Action? ProgressChangedEvent;

    public VisitingBuilding Building => building;

    public int Target => target;

    public int Progress { get; private set; }

    public bool IsCompleted => Progress >= target;

    public float CompletionPercentage => IsCompleted ? 1 : (float)Progress / target;

    public int ProgressLeft => Math.Max(target - Progress, 0);

    public void AddProgress(int step = 1)
    {
        if (IsCompleted)
            return;
        Progress += step;
        ProgressChangedEvent?.Invoke();
    }
}
