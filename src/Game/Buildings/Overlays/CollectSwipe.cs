using System.Numerics;
using Harborside.Game.CityLife;

namespace Harborside.Game.Buildings;

/// <summary>
/// Clicks all profit balloons, tickets and ribbons across which the player drags the pointer, each once. The camera doesn't move meanwhile.
/// </summary>
public sealed class CollectSwipe(OverlayManager overlays) : Component, IDrag, IPinchHandler
{
    // In pixels: less than the width of a balloon, so that a fast drag skips none.
    private const float Step = 10;

    // The ribbons and tickets that existed when the drag began, and that it hasn't crossed yet.
    private readonly List<ButtonGridTileIcon> _icons = [];

    /// <summary>Takes over the drag from the icon on which it began, because that one disappears when it is collected.</summary>
    public void Begin(Pointer pointer, ButtonGridTileIcon first)
    {
        (pointer.Dragged, pointer.Press) = (Object, pointer.Press with { Object = Object });
        _icons.Clear();
        _icons.AddRange(overlays.Object.GetInChildren<ButtonGridTileIcon>().Where(icon => icon is OpeningBannerOverlay or MultiTapProfitBalloon));

        // Collected explicitly: the balloons at the ends of a ribbon can be pressed, but are outside the area of IsInReach.
        if (first.Button.IsUsable)
            Collect(first);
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
        if (_icons.Find(icon => icon.IsInReach(position)) is { } icon)
            Collect(icon);
    }

    private void Collect(ButtonGridTileIcon icon)
    {
        _icons.Remove(icon);
        icon.Swipe();
    }
}
