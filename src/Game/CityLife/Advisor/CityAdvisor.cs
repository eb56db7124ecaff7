using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Tells the player what the city needs next.</summary>
public sealed class CityAdvisor
{
    public CityAdvisor(
        GameState gameState, XPLevel xpLevel, PopupManager popupManager, BuildingPropertiesList buildingPropertiesList,
        ExpansionManager expansionManager, IslandCameraOperator cameraOperator, FeatureFlagProperties featureFlagProperties)
    {
    }
}
