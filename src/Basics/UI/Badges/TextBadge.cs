namespace Harborside.Game.UI;

/// <summary>An animated badge that highlights an advantage, such as a discount or a multiplier.</summary>
public sealed class TextBadge : Component
{
    private readonly Tweener _scaleTweener;

    public TextBadge(Component ground, QVBText words)
    {
        SaleBadgeText = words;
        ShowTweener = ground.Object.Add(new Tweener(Tween.Scale(0, 1).Over(0.25f, Ease.BackOut)));
        _scaleTweener = ground.Object.Add(new Tweener(Tween.Scale(1, 1.1f).Over(0.9f, Ease.ThereAndBack)) { Loop = true });
        ground.Object.Add(this);
    }

    public QVBText SaleBadgeText { get; }

    public Tweener ShowTweener { get; }

    public void Show(ILocalizedString text, bool animated)
    {
        Object.IsActive = true;
        SaleBadgeText.LocalizedString = text;
        if (animated)
            ShowTweener.PlayFromStart();
        else
            ShowTweener.StopAndReset(resetToEnd: true);
    }

    /// <summary>Makes the badge pulse, or stops that.</summary>
    public void ToggleScaleTweener(bool active)
    {
        if (active)
            _scaleTweener.PlayFromStart();
        else
            _scaleTweener.StopAndReset();
    }

    public void Hide()
    {
        Object.IsActive = false;
        ShowTweener.StopAndReset();
        ToggleScaleTweener(false);
    }

    /// <summary>Shows a discount. Returns false and hides the badge if the discount is 100 % or more, because nothing is sold for that.</summary>
    /// <param name="fractionOff">The discount from 0 to 1.</param>
    /// <param name="animated">Whether the badge appears with an animation.</param>
    public bool TryShowSalePercentage(float fractionOff, bool animated)
    {
        if (fractionOff >= 1)
        {
            Hide();
            return false;
        }
        Show(Localization.Percentage(-fractionOff, 0), animated);
        return true;
    }

    public void ShowMultiplier(decimal multiplier, bool animated) =>
        Show(Localization.Float(multiplier, 1, showTrailingZeroes: false, NumberFormatting.XTimes), animated);
}
