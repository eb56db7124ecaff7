using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Keeps a rectangle on the overlay layer aligned with the picture of an object. Icons stand on its upper edge.</summary>
public sealed class OverlayLink(OverlayManager overlayManager, UIRect overlayParent, UIRect top) : Component
{
    // The height that a balloon needs above a picture, and the share of the picture that it may cover if there is less below the HUD.
    private const float Headroom = 84, Overlap = 0.7f;

    private Renderer? _renderer;
    private Rect _bounds;

    public UIRect OverlayParent => overlayParent;

    /// <summary>The centre of the upper edge, scaled by <see cref="OverlayManager.IconScale"/>.</summary>
    public UIRect Top => top;

    protected override void OnCreated()
    {
        _renderer = Object.GetInChildren<SpriteRenderer>().FirstOrDefault(static renderer => renderer.Caster == null);
        UpdateOverlayPosition();
        SortByDepth();
    }

    protected override void OnEnabled()
    {
        OverlayParent.Object.IsActive = true;
        UpdateOverlayPosition();
        SortByDepth();
    }

    protected override void OnLateUpdate() => UpdateOverlayPosition();

    protected override void OnDisabled()
    {
        if (OverlayParent.Object.Exists())
            OverlayParent.Object.IsActive = false;
    }

    protected override void OnDestroyed() => OverlayParent.Object.Destroy();

    // The icons of an object in front are drawn in front, and also clicked first.
    private void SortByDepth()
    {
        var overlay = OverlayParent.Object;
        var index = 0;
        foreach (var other in overlay.Parent!.Children)
        {
            if (other == overlay)
                continue;
            if (FootOf(other.Rect) < FootOf(OverlayParent))
                break;
            index++;
        }
        if (overlay.SiblingIndex != index)
            overlay.SiblingIndex = index;
    }

    private static float FootOf(UIRect overlay) => overlay.WorldPosition.Y - (overlay.Size.Y / 2);

    private void UpdateOverlayPosition()
    {
        if (Top.Scale.X != overlayManager.IconScale)
            Top.Scale = new Vector2(overlayManager.IconScale);
        var bounds = _renderer.Exists() ? _renderer.Bounds : Rect.Between(Place, Place);

        // The icons of hidden buildings stand on the centre of the ground below: a rhombus half as high as it is wide.
        var drop = IsometricGridView.TilesHidden && _renderer is { IsEnabled: false }
            ? Math.Max(0, bounds.Height - (bounds.Width / 4))
            : Math.Clamp(bounds.Top + (Headroom * overlayManager.IconScale) - overlayManager.Ceiling, 0, bounds.Height * Overlap);
        Top.Shift = new Vector2(0, -drop);
        if (bounds == _bounds)
            return;
        _bounds = bounds;
        OverlayParent.Size = bounds.Size;
        OverlayParent.WorldPosition = new Vector3(bounds.Centre, 0);
    }

    private Vector2 Place => new(Transform.WorldPosition.X, Transform.WorldPosition.Y);
}
