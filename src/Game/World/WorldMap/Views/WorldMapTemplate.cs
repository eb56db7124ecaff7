using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>The tree of the map. From back to front: sea, routes, islands, travellers, clouds, signs.</summary>
public static class WorldMapTemplate
{
    // Degrees; so much of the map is seen from the middle distance as the window is high.
    private const float FieldOfView = 42.2f;

    private const float PortalScale = 0.2f;

    // What is seen through the water at the shores.
    private static readonly Colour Shallows = Colour.Hex(0xF2E2B4);

    private static readonly Colour Smoke = Colour.Hex(0xA89CA8);

    // Over the clouds.
    private const float MarkerHeight = 175;

    public static WorldMapView Create(SceneObject parent)
    {
        var map = new SceneObject("WorldMap", parent);
        var root = new SceneObject("Root", map) { IsStage = true, IsActive = false };
        var camera = new SceneObject("Camera", root).Add(new Camera { FieldOfView = FieldOfView, Background = Shallows });
        camera.Transform.Position = new Vector3(0, 0, -WorldMapCameraOperatorView.SoftCenterZoom);
        camera.Object.Add(new Raycaster(camera));
        var sea = new SceneObject("Sea", root);
        sea.Add(new BoxCollider { Area = WorldMapLayout.CloudBounds });

        var land = new SceneObject("Islands", root);
        var signs = new SceneObject("Signs", new UIRect { Size = new(6000, 4000) }, root);
        signs.Add(new Canvas());
        new SceneObject("Wind", root).Add(new WanderingClouds());
        var crater = new SceneObject("Crater", land);
        crater.Transform.Position = new Vector3(WorldMapLayout.Crater, 0);
        TownEffects.CraterSmoke.AddTo(crater, Smoke).SortingOrder = 1;
        var whale = new SceneObject("Whale", land);
        whale.Transform.Position = new Vector3(WorldMapLayout.Whale, 0);
        GridObjectRendererGroup.Create(whale).Show("map-whale");
        var trader = new SceneObject("Trader", land);
        trader.Transform.Position = new Vector3(WorldMapLayout.Trader, 0);
        trader.Transform.Scale = new Vector2(PortalScale);
        return map.Add(new WorldMapView
        {
            Trader = TraderPlace.Create(trader),
            OverlayManager = OverlayManager.Create(
                root, InputHandlerFlags.WorldMapOverlayInteraction, InputHandlerFlags.WorldMapOverlayVisibility),
            Root = root,
            Input = root.Add(new CameraInput()),
            CameraOperatorView = camera.Object.Add(new WorldMapCameraOperatorView { CameraToOperate = camera }),
            Sea = sea.Add(new Sea { Clarity = 0.45f }),
            Islands = [.. WorldMapLayout.Islands.Select(island => AddIsland(land, signs, island))],
            OpenSea = [.. WorldMapLayout.OpenSea.Select(area => root.Add(new WorldMapObjectView { CloudArea = area }))],
            CloudController = new SceneObject("Clouds", root).Add(new WorldMapCloudController { CloudBounds = WorldMapLayout.CloudBounds }),
        });
    }

    private static WorldMapIslandView AddIsland(SceneObject land, SceneObject signs, MapIsland place)
    {
        var island = new SceneObject($"{place.Id}", land);
        island.Transform.Position = new Vector3(place.Place, 0);
        var name = IslandSpriteAssetCollection.GetName(place.Id);
        var pictures = GridObjectRendererGroup.Create(island);
        pictures.Show(name);
        island.Add(new PolygonCollider { Paths = [[.. Resources.Pictures.GetTapArea(name)]], Renderer = pictures.MainRenderer });
        return island.Add(new WorldMapIslandView
        {
            IslandId = place.Id,
            CloudArea = place.Clouds,
            Button = island.Add(new Button { TakesFocus = false }),
            Sign = WorldMapSign.Create(signs, place.Sign),
            Marker = AddMarker(signs, place.Clouds.Centre),
            PortalBuildingViews = [.. WorldMapLayout.Ways.SelectMany(way => AddPortals(land, place.Id, way))],
        });
    }

    private static SceneObject AddMarker(SceneObject signs, Vector2 position)
    {
        var marker = Build.Picture(Resources.Pictures["ui-balloon"], 110, 110).With(Build.Icon("question", 66), 0.5f, 0.42f).Object;
        marker.SetParent(signs);
        marker.Rect.AnchoredPosition = position;
        marker.Rect.Position = marker.Rect.Position with { Z = -MarkerHeight };
        marker.Add(new Tweener(Tween.Shift(new Vector2(0, -7), new Vector2(0, 7)).Over(2.2f, Ease.ThereAndBack))
        {
            Loop = true,
            PlayOnStart = true,
        });
        return marker;
    }

    // Everybody travels from the first island and back.
    private static IEnumerable<WorldMapPortalBuildingView> AddPortals(SceneObject land, IslandId island, MapWay way)
    {
        if (island == way.To)
            yield return AddPortal(land, way, way.There, null);
        if (island != IslandId.IslandA)
            yield break;
        way.Route.AddDots(land);
        yield return AddPortal(land, way, way.Here, WorldMapVehicle.Create(land, way.Route, way.Portal, way.Scale));
    }

    private static WorldMapPortalBuildingView AddPortal(SceneObject land, MapWay way, Vector2 position, WorldMapVehicle? vehicle)
    {
        var portal = new SceneObject($"{way.Portal}", land);
        portal.Transform.Position = new Vector3(position, 0);
        portal.Transform.Scale = new Vector2(PortalScale);
        return portal.Add(new WorldMapPortalBuildingView
        {
            PortalBuildingType = way.Portal,
            RendererGroup = GridObjectRendererGroup.Create(portal),
            Vehicle = vehicle,
        });
    }
}
