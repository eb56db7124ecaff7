using System.Collections;
using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;

namespace Harborside.Game.World;

/// <summary>What there is on the map besides the islands, from back to front.</summary>
internal static class WorldMapScene
{
    // Degrees; so much of the map is seen from the middle distance as the window is high.
    private const float FieldOfView = 42.2f;

    private const float TraderScale = 0.2f;

    private const string Shore = "map-shore";

    // What is seen through the water at the shores.
    private static readonly Colour Shallows = Colour.Hex(0xF2E2B4);

    private static readonly Colour Smoke = Colour.Hex(0xA89CA8);

    public static WorldMapCameraOperatorView AddCamera(SceneObject root, Timing timing, InputDisableRequestHandler inputDisableRequestHandler)
    {
        var camera = new SceneObject("Camera", root).Add(new Camera { FieldOfView = FieldOfView, Background = Shallows });
        camera.Transform.Position = new Vector3(0, 0, -WorldMapCameraOperatorView.SoftCenterZoom);
        camera.Object.Add(new Raycaster(camera));
        return camera.Object.Add(new WorldMapCameraOperatorView(
            camera, timing, inputDisableRequestHandler, root.Add(new CameraInput()), WorldMapLayout.CameraBounds));
    }

    /// <summary>Begins to read what takes longest, on another core.</summary>
    public static void ReadAhead() => Resources.Pictures.ReadTextureAhead(Shore, isPrecise: true);

    /// <summary>Fetches what is seen of the map when it opens, while clouds still close over an island.</summary>
    public static IEnumerator FetchRoutine(SceneObject root, Camera camera)
    {
        var ground = camera.Transform.Position.Z + WorldMapCameraOperatorView.OpeningZoom;
        var (view, scale) = (camera.GetView(ground), camera.GetPixelsPerUnit(ground));
        yield return new WaitForPictures(
            from picture in root.GetInChildren<SpriteRenderer>()
            where picture.Sprite != null && picture.Bounds.Overlaps(view)
            select (picture.Sprite!, scale * picture.Transform.WorldScale / picture.Sprite!.PixelsPerUnit));
    }

    public static void AddSea(SceneObject root)
    {
        var sea = new SceneObject("Sea", root);
        sea.Add(new BoxCollider { Area = WorldMapLayout.CloudBounds });
        sea.Add(new Sea { Clarity = 0.45f }).Initialize(Resources.Pictures.ReadTexture(Shore, isPrecise: true), WorldMapLayout.BuildSea());
    }

    /// <summary>Where the islands lie, with the sights between them.</summary>
    public static SceneObject AddLand(SceneObject root)
    {
        var land = new SceneObject("Islands", root);
        TownEffects.CraterSmoke.AddTo(AddPlace("Crater", land, WorldMapLayout.Crater), Smoke).SortingOrder = 1;
        GridObjectRendererGroup.Create(AddPlace("Whale", land, WorldMapLayout.Whale)).Show("map-whale");
        return land;
    }

    public static void AddTrader(SceneObject land, CurrenciesTrader currenciesTrader, IslandsManager islands, OverlayManager overlayManager)
    {
        var place = AddPlace("Trader", land, WorldMapLayout.Trader);
        place.Transform.Scale = new Vector2(TraderScale);
        _ = new TraderPlace(place, currenciesTrader, overlayManager, () => islands.FindTrader()?.OnPressed());
    }

    private static SceneObject AddPlace(string name, SceneObject land, Vector2 position)
    {
        var place = new SceneObject(name, land);
        place.Transform.Position = new Vector3(position, 0);
        return place;
    }
}
