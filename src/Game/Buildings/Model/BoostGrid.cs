using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// The boosts that the landmarks of an island give to the buildings around them. Each landmark boosts an area; the boosts of several
/// landmarks add up. This grid isn't saved: landmarks set their boosts again when they are loaded.
/// </summary>
public sealed class BoostGrid
{
    private readonly Dictionary<string, (GridArea Area, int Boost)> _landmarks = [];

    /// <summary>Raised when the boost of a tile changes.</summary>
    public event Action<GridIndex>? BoostChangedEvent;

    /// <summary>Returns 1.25 for a boost of 25 percent.</summary>
    public static decimal ToMultiplier(int boost) => 1 + (boost / 100m);

    /// <summary>Applies a boost in percent and rounds up.</summary>
    public static int ApplyBoostPercentage(int value, int boost) => (int)ApplyBoostPercentage((long)value, boost);

    /// <inheritdoc cref="ApplyBoostPercentage(int, int)"/>
    public static long ApplyBoostPercentage(long value, int boost) => (long)decimal.Ceiling(value * ToMultiplier(boost));

    /// <summary>Applies a boost in percent and rounds to the nearest whole amounts.</summary>
    public static Currencies ApplyBoostPercentage(Currencies value, int boost) => value * ToMultiplier(boost);

    /// <summary>Sets the boost of a landmark in percent, and replaces its previous one.</summary>
    public void SetBoost(string landmarkId, GridArea area, int boost)
    {
        var previous = _landmarks.GetValueOrDefault(landmarkId);
        _landmarks[landmarkId] = (area, boost);
        foreach (var index in area.Indices)
        {
            if ((previous.Area.IsWithinBounds(index) ? previous.Boost : 0) != boost)
                BoostChangedEvent?.Invoke(index);
        }
        foreach (var index in previous.Area.Indices)
        {
            if (!area.IsWithinBounds(index))
                BoostChangedEvent?.Invoke(index);
        }
    }

    public void RemoveBoost(string landmarkId)
    {
        if (!_landmarks.Remove(landmarkId, out var previous))
            return;
        foreach (var index in previous.Area.Indices)
            BoostChangedEvent?.Invoke(index);
    }

    /// <summary>The sum of the boosts of all landmarks that reach the area, in percent.</summary>
    public int GetBoostInArea(GridArea area)
    {
        var sum = 0;
        foreach (var (boostedArea, boost) in _landmarks.Values)
        {
            if (boostedArea.IsOverlapping(area))
                sum += boost;
        }
        return sum;
    }
}
