using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>An animated banner for something temporary, such as a sale, with the remaining time.</summary>
public sealed class AnimatedBannerWithTimer : Component
{
    private const float Padding = 28;

    private readonly QVBText _text = Build.Text(default, Build.SignSize).White().Middle();
    private readonly DateTimeTimerView _dateTimeTimerView = Build.Countdown();
    private readonly BannerGradient _background;
    private readonly Tweener _tweener;

    public AnimatedBannerWithTimer()
    {
        _background = Build.Band(Build.Row(Build.Tight, _text, _dateTimeTimerView), BannerGradientType.None, Padding);
        _tweener = _background.Object.Add(new Tweener(
            Tween.Scale(new Vector2(0.3f, 1), Vector2.One).Over(0.3f, Ease.BackOut), Tween.Fade(0, 1).Over(0.12f)));
        _background.Object.Add(this).High(50).Centred();
        Object.IsActive = false;
    }

    public BannerGradientType Colours { get; init; } = BannerGradientType.Default_Red;

    public void Show(ILocalizedString text, DateTime endDateTime, bool skipAnimation)
    {
        Object.IsActive = true;
        _text.LocalizedString = text;
        _background.ApplyStyle(Colours);
        _dateTimeTimerView.StartTimer(endDateTime);
        if (skipAnimation)
            _tweener.StopAndReset(resetToEnd: true);
        else
            _tweener.PlayFromStart();
    }

    public void Hide()
    {
        _dateTimeTimerView.StopTimer();
        Object.IsActive = false;
    }
}
