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

    /// <summary>Shows the banner with a countdown, or hides it.</summary>
    /// <param name="endDateTime">When the sale or event ends, or null to hide the banner.</param>
    /// <param name="text">The text key.</param>
    /// <param name="skipAnimation">Whether the banner appears at once.</param>
    public void Show(
        DateTime? endDateTime, string text = "sale", BannerGradientType colours = BannerGradientType.Default_Red, bool skipAnimation = false)
    {
        var isNew = !Object.IsActive;
        Object.IsActive = endDateTime != null;
        if (endDateTime is not { } end)
            return;
        _text.LocalizedString = Localization.Key(text);
        _background.ApplyStyle(colours);
        _dateTimeTimerView.StartTimer(end);
        if (skipAnimation)
            _tweener.StopAndReset(resetToEnd: true);
        else if (isNew)
            _tweener.PlayFromStart();
    }

    public void Hide() => Show(endDateTime: null);
}
