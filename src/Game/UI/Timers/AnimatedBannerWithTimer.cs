using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Tells what there is for a while, and how long still, on a banner that springs in. Without an event it isn't there.</summary>
public sealed class AnimatedBannerWithTimer : Component
{
    private const float FadingEnds = 28;

    private readonly QVBText _text = Build.Text(default, Build.SignSize).White().Middle();
    private readonly DateTimeTimerView _dateTimeTimerView = Build.Countdown();
    private readonly BannerGradient _ground;
    private readonly Tweener _tweener;

    public AnimatedBannerWithTimer()
    {
        _ground = Build.Band(Build.Row(Build.Tight, _text, _dateTimeTimerView), BannerGradientType.None, FadingEnds);
        _tweener = _ground.Object.Add(new Tweener(
            Tween.Scale(new Vector2(0.3f, 1), Vector2.One).Over(0.3f, Ease.BackOut), Tween.Fade(0, 1).Over(0.12f)));
        _ground.Object.Add(this).High(50).Centred();
        Object.IsActive = false;
    }

    /// <param name="text">The key of what there is as long as it lasts.</param>
    public void Show(DateTime? endDateTime, string text = "sale", BannerGradientType colours = BannerGradientType.Default_Red)
    {
        var isNew = !Object.IsActive;
        Object.IsActive = endDateTime != null;
        if (endDateTime is not { } end)
            return;
        _text.LocalizedString = Localization.Key(text);
        _ground.ApplyStyle(colours);
        _dateTimeTimerView.StartTimer(end);
        if (isNew)
            _tweener.PlayFromStart();
    }
}
