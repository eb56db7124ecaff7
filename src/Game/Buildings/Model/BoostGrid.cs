using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// What the landmarks of an island add to the figures of the buildings around them. Each lays its boost on an area; where several reach a
/// building they add up. It isn't saved: landmarks lay it anew when they are loaded.
/// </summary>
public sealed class BoostGrid
{
    private readonly Dictionary<string, (GridArea Area, int Boost)> _landmarks = [];

    /// <summary>The boost of a tile has changed.</summary>
    public event Action<GridIndex>? BoostChangedEvent;

    /// <summary>1.25 for a boost of 25 percent.</summary>
    public static decimal ToMultiplier(int boost) => 1 + (boost / 100m);

    /// <summary>Rounded up.</summary>
    public static int ApplyBoostPercentage(int value, int boost) => (int)decimal.Ceiling(value * ToMultiplier(boost));

    /// <summary>Rounded to the nearest whole amounts.</summary>
    public static Currencies ApplyBoostPercentage(Currencies value, int boost) => value * ToMultiplier(boost);

    /// <summary>Lays the boost of a landmark, in percent, in place of the one that it had laid before.</summary>
    public void SetBoost(string landmarkId, GridArea area, int boost)
    {
        var previous = _landmarks.GetValueOrDefault(landmarkId);
        _landmarks[landmarkId] = (area, boost);
        foreach (var index in area.Indices)
        {
            if ((previous.Area.Contains(index) ? previous.Boost : 0) != boost)
                BoostChangedEvent?.Invoke(index);
        }
        foreach (var index in previous.Area.Indices)
        {
            if (!area.Contains(index))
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

    /// <summary>The sum of all landmarks that reach the area, in percent.</summary>
    public int GetBoostInArea(GridArea area)
    {
        var sum = 0;
        foreach (var (boostedArea, boost) in _landmarks.Values)
        {
            if (boostedArea.Overlaps(area))
                sum += boost;
        }
        return sum;
    }
}
