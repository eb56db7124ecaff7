using System.Collections;
using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;

namespace Harborside.Game.World;

/// <summary>Creates everything on the world map except the islands: camera, sea, landmarks and the trader.</summary>
internal static class WorldMapScene
{
    // In degrees. At the distance SoftCenterZoom, the window shows 1080 units of the map from top to bottom.
    private const float FieldOfView = 42.2f;

    private const float TraderScale = 0.2f;

    private const string Shore = "map-shore";

    // The ground that is visible through shallow water.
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

    /// <summary>Starts to load the texture that takes longest, on a worker thread.</summary>
    public static void ReadAhead() => Resources.Pictures.StartReadingTexture(Shore, isPrecise: true);

    /// <summary>Loads the pictures that are visible when the map opens, while the clouds are still closing over an island.</summary>
    public static IEnumerator FetchRoutine(SceneObject root, Camera camera)
    {
        var ground = camera.Transform.Position.Z + WorldMapCameraOperatorView.SoftMaxZoom;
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

    /// <summary>Adds the parent object of the islands, with the smoke of the volcano and the whale.</summary>
    public static SceneObject AddLand(SceneObject root)
    {
        var land = new SceneObject("Islands", root);
        TownEffects.CraterSmoke.AddTo(AddPlace("Crater", land, WorldMapLayout.Crater), Smoke).SortingOrder = 1;
        new GridObjectRendererGroup(AddPlace("Whale", land, WorldMapLayout.Whale)).Show("map-whale");
        return land;
    }

    public static SceneObject AddTrader(SceneObject land, CurrenciesTrader currenciesTrader, OverlayManager overlayManager)
    {
        var place = AddPlace("Trader", land, WorldMapLayout.Trader);
        place.Transform.Scale = new Vector2(TraderScale);
        _ = new TraderTentView(new SceneObject("Tent", place), currenciesTrader, overlayManager, onClicked: null);
        return place;
    }

    private static SceneObject AddPlace(string name, SceneObject land, Vector2 position)
    {
        var place = new SceneObject(name, land);
        place.Transform.Position = new Vector3(position, 0);
        return place;
    }
}
