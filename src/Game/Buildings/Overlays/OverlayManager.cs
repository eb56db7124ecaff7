using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.Popups;

namespace Harborside.Game.Buildings;

/// <summary>
/// The layer of balloons, banners and icons above the tiles of an island or the places of the map. To show icons above an object, add a
/// <see cref="GridTileIconManager"/> to it.
/// </summary>
public sealed class OverlayManager : Component
{
    // How much icons grow on the screen when the camera zooms in: 0 is not at all, 1 as much as buildings, which they would cover.
    private const float GrowthWithZoom = 0.3f;

    // The share of the screen's height that the bars of the HUD cover at the top.
    private const float BarsShare = 0.1f;

    private readonly InputDisableRequestHandler _inputDisableRequestHandler;
    private readonly OverlayInputHandler _inputHandler;

    // The balloons of walkers are drawn behind all others, so that they never cover a coin or a ribbon.
    private readonly SceneObject _walkerLayer, _tileLayer;
    private float _halfHeight;

    /// <summary>Adds the layer to a stage, as a canvas in the world that is drawn in front of everything else.</summary>
    public OverlayManager(
        SceneObject stage, InputHandlerFlags interaction, InputHandlerFlags visibility, InputDisableRequestHandler inputDisableRequestHandler)
    {
        _inputDisableRequestHandler = inputDisableRequestHandler;
        var layer = new SceneObject("Overlays", new UIRect { Size = new(10_000, 10_000) }, stage);
        layer.Add(new Canvas());
        _inputHandler = new OverlayInputHandler(layer.Add(new CanvasGroup()), interaction);
        VisibilityHandler = new OverlayVisibilityHandler(visibility);
        (_walkerLayer, _tileLayer) = (new SceneObject("Walkers", new UIRect(), layer), new SceneObject("Tiles", new UIRect(), layer));
        layer.Add(this);
        CollectSwipe = new SceneObject("Sweep", new UIRect(), layer).Add(new CollectSwipe(this));
        inputDisableRequestHandler.RegisterInputHandler(_inputHandler);
        inputDisableRequestHandler.RegisterInputHandler(VisibilityHandler);
    }

    public OverlayVisibilityHandler VisibilityHandler { get; }

    public BalloonDeclutterer Declutterer { get; } = new();

    public CollectSwipe CollectSwipe { get; }

    /// <summary>The camera that shows the tiles; it determines <see cref="IconScale"/>.</summary>
    public Camera? Camera { get; set; }

    /// <summary>The HUD in front of the icons, if there is one.</summary>
    public HUDRegionUpdater? HUD { get; init; }

    public float IconScale { get; private set; } = 1;

    /// <summary>The height in the world above which the bars of the HUD would cover an icon.</summary>
    public float Ceiling => Camera == null ? float.PositiveInfinity : Camera.Transform.Position.Y + (Camera.HalfHeight * (1 - (2 * BarsShare)));

    public bool IsBehindHUD(UIRect icon) => Camera != null && HUD?.Covers(Camera.WorldToScreen(icon.GetWorldRect())) == true;

    /// <summary>Puts an icon above an object.</summary>
    public GridTileIcon CreateIcon(SceneObject linkedTo, GridTileIconType iconType)
    {
        var icon = GridTileIconAssetCollection.Create(iconType);
        var link = GetOverlayLink(linkedTo, isWalker: iconType is GridTileIconType.WalkerBalloon);
        icon.Object.SetParent(icon.SpansPicture ? link.OverlayParent.Object : link.Top.Object);
        return icon;
    }

    /// <summary>Puts an icon above an object. Returns null if icons of this type have another class.</summary>
    public T? CreateIcon<T>(SceneObject linkedTo, GridTileIconType iconType)
        where T : GridTileIcon
    {
        var icon = CreateIcon(linkedTo, iconType);
        if (icon is not T)
            Log.Error($"{nameof(GridTileIconType)} '{iconType}' is not of type '{typeof(T).Name}', but is '{icon.GetType().Name}'");
        return icon as T;
    }

    /// <summary>Returns the link between an object and its icons, creating it if necessary.</summary>
    /// <param name="isWalker">Whether the icons are drawn behind those of buildings.</param>
    public OverlayLink GetOverlayLink(SceneObject linkedTo, bool isWalker = false) =>
        linkedTo.Get<OverlayLink>() ?? Link(linkedTo, isWalker ? _walkerLayer : _tileLayer);

    protected override void OnUpdate()
    {
        Declutterer.EnlargeWhenIdle();
        if (Camera == null || Camera.HalfHeight == _halfHeight)
            return;
        _halfHeight = Camera.HalfHeight;
        IconScale = MathF.Min(1, MathF.Pow(_halfHeight / IslandCameraOperatorView.CenterZoom, 1 - GrowthWithZoom));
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
