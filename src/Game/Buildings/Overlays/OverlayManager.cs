using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.Popups;

namespace Harborside.Game.Buildings;

/// <summary>
/// The layer of balloons, banners and icons above the tiles of an island or the places of the map. Whoever wants some above an object gets a
/// <see cref="GridTileIconManager"/>.
/// </summary>
public sealed class OverlayManager : Component
{
    // How much of the camera's approach icons take part in.
    private const float GrowthWithZoom = 0.3f;

    // The share of the screen that the bars of the HUD take at its upper edge.
    private const float Bars = 0.1f;

    private readonly InputDisableRequestHandler _inputDisableRequestHandler;
    private readonly OverlayInputHandler _inputHandler;

    // The balloons of people pass behind those of all that stands: nobody walks before a coin, or a ribbon that is about to be cut.
    private readonly SceneObject _passersBy, _places;
    private float _halfHeight;

    /// <summary>Adds the layer to a stage. It stands in the world like anything else there, but in front.</summary>
    public OverlayManager(
        SceneObject stage, InputHandlerFlags interaction, InputHandlerFlags visibility, InputDisableRequestHandler inputDisableRequestHandler)
    {
        _inputDisableRequestHandler = inputDisableRequestHandler;
        var layer = new SceneObject("Overlays", new UIRect { Size = new(10_000, 10_000) }, stage);
        layer.Add(new Canvas());
        _inputHandler = new OverlayInputHandler(layer.Add(new CanvasGroup()), interaction);
        VisibilityHandler = new OverlayVisibilityHandler(visibility);
        (_passersBy, _places) = (new SceneObject("PassersBy", new UIRect(), layer), new SceneObject("Places", new UIRect(), layer));
        layer.Add(this);
        TakingSweep = new SceneObject("Sweep", new UIRect(), layer).Add(new TakingSweep(this));
        inputDisableRequestHandler.RegisterInputHandler(_inputHandler);
        inputDisableRequestHandler.RegisterInputHandler(VisibilityHandler);
    }

    public OverlayVisibilityHandler VisibilityHandler { get; }

    public BalloonCrowd BalloonCrowd { get; } = new();

    public TakingSweep TakingSweep { get; }

    /// <summary>Looks at what icons stand on. From near they grow less than houses, or they would hide them.</summary>
    public Camera? Camera { get; set; }

    /// <summary>What lies over the icons, if anything does.</summary>
    public HUDRegionUpdater? HUD { get; init; }

    public float IconScale { get; private set; } = 1;

    /// <summary>Above it the HUD would hide what is to be pressed.</summary>
    public float Ceiling => Camera == null ? float.PositiveInfinity : Camera.Transform.Position.Y + (Camera.HalfHeight * (1 - (2 * Bars)));

    public bool IsBehindHUD(UIRect icon) => Camera != null && HUD?.Covers(Camera.WorldToScreen(icon.GetWorldRect())) == true;

    /// <summary>Puts an icon above an object.</summary>
    public GridTileIcon CreateIcon(SceneObject linkedTo, GridTileIconType iconType)
    {
        var icon = GridTileIconAssetCollection.Create(iconType);
        var link = linkedTo.Get<OverlayLink>() ?? Link(linkedTo, iconType is GridTileIconType.WalkerBalloon ? _passersBy : _places);
        icon.Object.SetParent(icon.SpansPicture ? link.OverlayParent.Object : link.Top.Object);
        return icon;
    }

    protected override void OnUpdate()
    {
        BalloonCrowd.Settle();
        if (Camera == null || Camera.HalfHeight == _halfHeight)
            return;
        _halfHeight = Camera.HalfHeight;
        var distance = _halfHeight / IslandCameraOperatorView.CenterZoom;
        IconScale = MathF.Min(1, MathF.Pow(distance, 1 - GrowthWithZoom));
        BalloonCrowd.SeeFrom(distance);
    }

    protected override void OnDestroyed()
    {
        _inputDisableRequestHandler.UnregisterInputHandler(_inputHandler);
        _inputDisableRequestHandler.UnregisterInputHandler(VisibilityHandler);
    }

    private OverlayLink Link(SceneObject linkedTo, SceneObject layer)
    {
        var overlayParent = new UIRect();
        var top = new UIRect { AnchorMin = new(0.5f, 1), AnchorMax = new(0.5f, 1), Size = Vector2.Zero };
        _ = new SceneObject("Top", top, new SceneObject($"Overlay({linkedTo.Name})", overlayParent, layer));
        return linkedTo.Add(new OverlayLink(this, overlayParent, top));
    }
}
