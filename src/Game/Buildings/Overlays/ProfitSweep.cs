using System.Numerics;
using Harborside.Game.CityLife;

namespace Harborside.Game.Buildings;

/// <summary>Whoever presses a coin and draws on collects all that lie on the way, while the camera stands still.</summary>
public sealed class ProfitSweep(OverlayManager overlays) : Component, IDrag, IPinchHandler
{
    private const string IsKnownKey = "HasDrawnAcrossCoins";

    // Narrow enough to miss no coin.
    private const float Step = 10;

    private int _collected;

    /// <summary>Whether the player has ever collected several at once.</summary>
    public static bool IsKnown => Application.Current.Preferences.GetInt(IsKnownKey, 0) == 1;

    /// <summary>Takes over from the first coin, which is gone when it has been collected.</summary>
    public void Begin(Pointer pointer)
    {
        (pointer.Dragged, pointer.Press) = (Object, pointer.Press with { Object = Object });
        _collected = 0;
        Collect(pointer.PressPosition);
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

    private void Collect(Vector2 position)
    {
        if (!Object.GetInParents<CanvasGroup>()!.BlocksPointers || overlays.BalloonCrowd.FindAt(position) is not { } coin)
            return;
        coin.Button.Click();
        if (++_collected == 2)
            Application.Current.Preferences.SetInt(IsKnownKey, 1);
    }
}
