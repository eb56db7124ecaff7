using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>What the landmarks of an island add to the buildings around them, tile by tile.</summary>
public sealed class BoostGrid
{
    /// <summary>The boost of a tile has changed.</summary>
    public event Action<GridIndex>? BoostChangedEvent
    {
        add { }
        remove { }
    }

    /// <summary>The sum of all landmarks that reach the area, in percent.</summary>
    public int GetBoostInArea(GridArea area) => 0;
}
