using Harborside.Game.CityLife;

namespace Harborside.Game.Buildings;

/// <summary>
/// The layer of balloons, banners and icons above the tiles of an island or the places of the map. Whoever wants some above an object gets an
/// <see cref="OverlayLink"/>, or better a <see cref="GridTileIconManager"/>.
/// </summary>
public sealed class OverlayManager : Component
{
    private InputDisableRequestHandler? _inputDisableRequestHandler;

    /// <summary>Takes the player's fingers off the icons.</summary>
    public required OverlayInputHandler InputHandler { get; init; }

    public required OverlayVisibilityHandler VisibilityHandler { get; init; }

    public BalloonCrowd BalloonCrowd { get; } = new();

    /// <summary>Adds the layer to a stage. It stands in the world like anything else there, but in front.</summary>
    public static OverlayManager Create(SceneObject stage, InputHandlerFlags interaction, InputHandlerFlags visibility)
    {
        var layer = new SceneObject("Overlays", new UIRect { Size = new(10_000, 10_000) }, stage);
        layer.Add(new Canvas());
        return layer.Add(new OverlayManager
        {
            InputHandler = new OverlayInputHandler(layer.Add(new CanvasGroup()), interaction),
            VisibilityHandler = new OverlayVisibilityHandler(visibility),
        });
    }

    public void Initialize(InputDisableRequestHandler handler)
    {
        _inputDisableRequestHandler = handler;
        handler.RegisterInputHandler(InputHandler);
        handler.RegisterInputHandler(VisibilityHandler);
    }

    /// <summary>Puts an icon above an object.</summary>
    public GridTileIcon CreateIcon(SceneObject linkedTo, GridTileIconType iconType)
    {
        var icon = GridTileIconAssetCollection.Create(iconType);
        icon.Object.SetParent(GetOverlayLink(linkedTo).OverlayParent.Object);
        return icon;
    }

    /// <summary>The link of an object, which is made when it is first asked for.</summary>
    public OverlayLink GetOverlayLink(SceneObject linkedTo)
    {
        if (linkedTo.Get<OverlayLink>() is { } existing)
            return existing;
        var overlayParent = new UIRect();
        _ = new SceneObject($"Overlay({linkedTo.Name})", overlayParent, Object);
        return linkedTo.Add(new OverlayLink { OverlayParent = overlayParent });
    }

    protected override void OnDestroyed()
    {
        _inputDisableRequestHandler?.UnregisterInputHandler(InputHandler);
        _inputDisableRequestHandler?.UnregisterInputHandler(VisibilityHandler);
    }
}
