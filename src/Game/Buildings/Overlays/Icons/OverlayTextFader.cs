namespace Harborside.Game.Buildings;

/// <summary>Fades out a text or level above the town while the HUD covers a part of it.</summary>
internal sealed class OverlayTextFader(CanvasGroup words) : Component
{
    private const float Seconds = 0.15f;

    private OverlayManager? _overlays;

    protected override void OnLateUpdate()
    {
        _overlays ??= Object.GetInParents<OverlayManager>();
        var change = Application.Current.Clock.Delta / Seconds;
        words.Alpha = Math.Clamp(words.Alpha + (_overlays?.IsBehindHUD(Object.Rect) == true ? -change : change), 0, 1);
    }
}
