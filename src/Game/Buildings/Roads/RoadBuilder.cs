using Harborside.Game.Popups;

namespace Harborside.Game.Buildings;

/// <summary>Lets the player draw the roads of an island.</summary>
public sealed class RoadBuilder
{
    public RoadBuilder(IRoadBuilderIsland island, PopupManager popupManager, BuildingPropertiesList buildingPropertiesList)
    {
    }

    /// <summary>The drawn roads lie on the island, or the drawing was given up.</summary>
    public event Action? RoadsAppliedEvent
    {
        add { }
        remove { }
    }
}
