using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>A portal on the world map. It is grey, and its vehicle doesn't move, until the connection is open.</summary>
public sealed class WorldMapPortalBuildingView : Component
{
    private const float Scale = 0.2f;

    private readonly IslandsManager _islandsManager;
    private readonly PortalBuilding _portalBuilding;
    private readonly GridObjectRendererGroup _pictures;

    // Null for the portal at the end of a connection, because one vehicle travels between both.
    private readonly WorldMapVehicle? _vehicle;

    private WorldMapPortalBuildingView(
        SceneObject land, IslandsManager islandsManager, PortalBuilding portalBuilding, Vector2 position, WorldMapVehicle? vehicle)
    {
        _islandsManager = islandsManager;
        _portalBuilding = portalBuilding;
        _vehicle = vehicle;
        var portal = new SceneObject($"{portalBuilding.PortalBuildingProperties.PortalBuildingType}", land);
        portal.Transform.Position = new Vector3(position, 0);
        portal.Transform.Scale = new Vector2(Scale);
        _pictures = new GridObjectRendererGroup(portal);
        _pictures.Show(portalBuilding.Properties.ViewAssetName);
        Listen<Action<IslandId>>(_ => UpdateVisuals(), on => islandsManager.IslandUnlockedEvent += on, on => islandsManager.IslandUnlockedEvent -= on);
        Listen(UpdateVisuals, on => portalBuilding.ExpansionUnlockedEvent += on, on => portalBuilding.ExpansionUnlockedEvent -= on);
        UpdateVisuals();
        portal.Add(this);
    }

    /// <summary>Adds the portal that an island has at one end of a connection, if any. All connections begin at the first island.</summary>
    internal static void Add(SceneObject land, IslandsManager islandsManager, Island island, MapConnection way)
    {
        if (island.IslandId != way.To && island.IslandId != IslandId.IslandA)
            return;
        var portal = island.GridObjectCollection.FindSpecialBuilding<PortalBuilding>(
            portal => portal.IsMainBuilding && portal.PortalBuildingProperties.PortalBuildingType == way.Portal);
        if (portal == null)
        {
            Log.Error($"Cannot find PortalBuilding of type {way.Portal} for island {island.IslandId}");
            return;
        }
        if (island.IslandId == way.To)
        {
            _ = new WorldMapPortalBuildingView(land, islandsManager, portal, way.There, null);
            return;
        }
        way.Route.AddDots(land);
        _ = new WorldMapPortalBuildingView(land, islandsManager, portal, way.Here, new WorldMapVehicle(land, way));
    }

    private void UpdateVisuals()
    {
        var isOpen = _portalBuilding.IsOnUnlockedExpansion && _islandsManager.GetIsland(_portalBuilding.UnlocksIslandId) is { IsActive: true };
        _pictures.SetMaterial(isOpen ? MaterialType.Sprite_Transparent : MaterialType.Sprite_GreyScale);
        _vehicle?.SetTravelling(isOpen);
    }
}
