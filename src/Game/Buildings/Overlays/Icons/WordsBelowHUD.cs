namespace Harborside.Game.Buildings;

/// <summary>Lets words above the town fade while a part of the HUD lies over them, which has words of its own.</summary>
internal sealed class WordsBelowHUD(CanvasGroup words) : Component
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
