using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>A portal on the map. It is grey, and nobody travels, until the way is open.</summary>
public sealed class WorldMapPortalBuildingView : Component
{
    private IslandsManager _islandsManager = null!;
    private PortalBuilding? _portalBuilding;

    public required PortalBuildingType PortalBuildingType { get; init; }

    public required GridObjectRendererGroup RendererGroup { get; init; }

    /// <summary>Who travels from here; the other end of the way has nobody.</summary>
    public WorldMapVehicle? Vehicle { get; init; }

    public void Initialize(IslandsManager islandsManager, Island island)
    {
        _portalBuilding = island.GridObjectCollection.FindSpecialBuildings<PortalBuilding>()
            .Find(portal => portal.IsMainBuilding && portal.PortalBuildingProperties.PortalBuildingType == PortalBuildingType);
        if (_portalBuilding == null)
        {
            Log.Error($"Cannot find PortalBuilding of type {PortalBuildingType} for island {island.IslandId}");
            Object.IsActive = false;
            return;
        }
        _islandsManager = islandsManager;
        RendererGroup.Show(_portalBuilding.Properties.ViewAssetName);
        _islandsManager.IslandUnlockedEvent += OnIslandUnlocked;
        _portalBuilding.ExpansionUnlockedEvent += UpdateVisuals;
        UpdateVisuals();
    }

    protected override void OnDestroyed()
    {
        if (_portalBuilding == null)
            return;
        _islandsManager.IslandUnlockedEvent -= OnIslandUnlocked;
        _portalBuilding.ExpansionUnlockedEvent -= UpdateVisuals;
    }

    private void OnIslandUnlocked(IslandId islandId) => UpdateVisuals();

    private void UpdateVisuals()
    {
        var isOpen = _portalBuilding!.IsOnUnlockedExpansion && _islandsManager.IsUnlocked(_portalBuilding.UnlocksIslandId);
        RendererGroup.SetMaterial(isOpen ? MaterialType.Sprite_Transparent : MaterialType.Sprite_GreyScale);
        Vehicle?.SetTravelling(isOpen);
    }
}
