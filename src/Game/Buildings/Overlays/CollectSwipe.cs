using System.Numerics;
using Harborside.Game.CityLife;

namespace Harborside.Game.Buildings;

/// <summary>
/// Collects all profit balloons, tickets and ribbons across which the player drags the pointer. The camera doesn't move meanwhile.
/// </summary>
public sealed class CollectSwipe(OverlayManager overlays) : Component, IDrag, IPinchHandler
{
    // In pixels: less than the width of a balloon, so that a fast drag skips none.
    private const float Step = 10;

    // The icons that existed when the drag began.
    private readonly List<OpeningBannerOverlay> _ribbons = [];
    private readonly List<MultiTapProfitBalloon> _multiTapBalloons = [];

    /// <summary>Takes over the drag from the icon on which it began, because that one disappears when it is collected.</summary>
    public void Begin(Pointer pointer, ButtonGridTileIcon first)
    {
        (pointer.Dragged, pointer.Press) = (Object, pointer.Press with { Object = Object });
        _ribbons.Clear();
        _ribbons.AddRange(overlays.Object.GetInChildren<OpeningBannerOverlay>());
        _multiTapBalloons.Clear();
        _multiTapBalloons.AddRange(overlays.Object.GetInChildren<MultiTapProfitBalloon>());

        // Collected explicitly: the balloons at the ends of a ribbon can be pressed, but are outside the area of IsInReach.
        if (first.Button.IsUsable)
            first.Swipe();
        OnDrag(pointer);
    }

    public void OnDrag(Pointer pointer)
    {
        for (var left = pointer.Delta.Length(); left > 0; left -= Step)
            Collect(pointer.Position - (Vector2.Normalize(pointer.Delta) * left));
        Collect(pointer.Position);
    }

    public void OnPinch(PinchEventData pinchEvent)
    {
    }

    // When the camera is zoomed out, one position can be in reach of several icons.
    private void Collect(Vector2 position)
    {
        if (!Object.GetInParents<CanvasGroup>()!.BlocksPointers)
            return;
        overlays.Declutterer.FindAt(position)?.Swipe();
        _ribbons.Find(ribbon => ribbon.IsInReach(position))?.Swipe();
        _multiTapBalloons.Find(balloon => balloon.IsInReach(position))?.Swipe();
    }
}
