using System.Numerics;
using Harborside.Game.CityLife;

namespace Harborside.Game.Buildings;

/// <summary>Whoever presses a coin or a ribbon and draws on takes all that lie on the way, while the camera stands still.</summary>
public sealed class TakingSweep(OverlayManager overlays) : Component, IDrag, IPinchHandler
{
    private const string IsKnownKey = "HasDrawnAcrossCoins";

    // Narrow enough to miss no coin.
    private const float Step = 10;

    // That were there when it began. What comes in parts gives one with each step.
    private readonly List<OpeningBannerOverlay> _ribbons = [];
    private readonly List<MultiTapProfitBalloon> _parts = [];
    private int _taken;

    /// <summary>Whether the player has ever taken several at once.</summary>
    public static bool IsKnown => Application.Current.Preferences.GetInt(IsKnownKey, 0) == 1;

    /// <summary>Takes over from the first one, which is gone when it has been taken.</summary>
    public void Begin(Pointer pointer, ButtonGridTileIcon first)
    {
        (pointer.Dragged, pointer.Press) = (Object, pointer.Press with { Object = Object });
        _taken = 0;
        _ribbons.Clear();
        _ribbons.AddRange(overlays.Object.GetInChildren<OpeningBannerOverlay>());
        _parts.Clear();
        _parts.AddRange(overlays.Object.GetInChildren<MultiTapProfitBalloon>());

        // Of a ribbon also the balloons at its ends can be pressed, and they rise out of its reach.
        if (first.Button.IsUsable)
            Take(first);
        OnDrag(pointer);
    }

    public void OnDrag(Pointer pointer)
    {
        for (var left = pointer.Delta.Length(); left > 0; left -= Step)
            Take(pointer.Position - (Vector2.Normalize(pointer.Delta) * left));
        Take(pointer.Position);
    }

    public void OnPinch(PinchEventData pinchEvent)
    {
    }

    // From afar a step may lead across one of each.
    private void Take(Vector2 position)
    {
        if (!Object.GetInParents<CanvasGroup>()!.BlocksPointers)
            return;
        Take(overlays.BalloonCrowd.FindAt(position));
        Take(_ribbons.Find(ribbon => ribbon.IsInReach(position, out _)));
        Take(_parts.Find(balloon => balloon.IsInReach(position, out _)));
    }

    private void Take(ButtonGridTileIcon? icon)
    {
        if (icon == null)
            return;
        icon.Button.Click();
        if (++_taken == 2)
            Application.Current.Preferences.SetInt(IsKnownKey, 1);
    }
}
