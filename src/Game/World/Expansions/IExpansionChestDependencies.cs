using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;

namespace Harborside.Game.World;

/// <summary>The services that a chest needs to pay its reward.</summary>
public interface IExpansionChestDependencies
{
    PopupManager PopupManager { get; }

    Balance Balance { get; }

    IBuildingPropertiesList<IBuildingProperties> BuildingPropertiesList { get; }

    BuildingReasons Reasons { get; }
}
