namespace Harborside.Game.Buildings;

/// <summary>Fades out text above the town while the HUD covers it, so that two texts never overlap.</summary>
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
