using System.Numerics;
using Harborside.Game.CityLife;

namespace Harborside.Game.Buildings;

/// <summary>
/// Collects all profit balloons, tickets and ribbons across which the player drags the pointer. The camera doesn't move meanwhile.
/// </summary>
public sealed class CollectSwipe(OverlayManager overlays) : Component, IDrag, IPinchHandler
{
    private const string IsKnownKey = "HasDrawnAcrossCoins";

    // In pixels: less than the width of a balloon, so that a fast drag skips none.
    private const float Step = 10;

    // The icons that existed when the drag began.
    private readonly List<OpeningBannerOverlay> _ribbons = [];
    private readonly List<MultiTapProfitBalloon> _multiTapBalloons = [];
    private int _collectedCount;

    /// <summary>Whether the player has ever collected more than one icon in one drag.</summary>
    public static bool IsKnown => Application.Current.Preferences.GetInt(IsKnownKey, 0) == 1;

    /// <summary>Takes over the drag from the icon on which it began, because that one disappears when it is collected.</summary>
    public void Begin(Pointer pointer, ButtonGridTileIcon first)
    {
        (pointer.Dragged, pointer.Press) = (Object, pointer.Press with { Object = Object });
        _collectedCount = 0;
        _ribbons.Clear();
        _ribbons.AddRange(overlays.Object.GetInChildren<OpeningBannerOverlay>());
        _multiTapBalloons.Clear();
        _multiTapBalloons.AddRange(overlays.Object.GetInChildren<MultiTapProfitBalloon>());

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
        Collect(overlays.Declutterer.FindAt(position));
        Collect(_ribbons.Find(ribbon => ribbon.IsInReach(position, out _)));
        Collect(_multiTapBalloons.Find(balloon => balloon.IsInReach(position, out _)));
    }

    private void Collect(ButtonGridTileIcon? icon)
    {
        if (icon == null)
            return;
        icon.Swipe();
        if (++_collectedCount == 2)
            Application.Current.Preferences.SetInt(IsKnownKey, 1);
    }
}
