using Harborside.Game.Economy;

namespace Harborside.Game.UI;

/// <summary>A badge that praises: a price cut, a multiple, one word. It jumps up, and it can go on beating.</summary>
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

    /// <summary>Until it hides.</summary>
    public void Beat() => _scaleTweener.PlayFromStart();

    public void Hide()
    {
        Object.IsActive = false;
        ShowTweener.StopAndReset();
        _scaleTweener.StopAndReset();
    }

    /// <param name="fractionOff">The part of the price that is saved; nobody gives away everything.</param>
    /// <param name="animated">Whether the badge jumps up.</param>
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

    /// <summary>Without a sale it hides.</summary>
    public void ShowSale(IDiscountEvent? sale)
    {
        if (sale == null)
            Hide();
        else
            TryShowSalePercentage((float)(1 - sale.DiscountMultiplier), animated: false);
    }

    public void ShowMultiplier(decimal multiplier, bool animated) =>
        Show(Localization.Float(multiplier, 1, showTrailingZeroes: false, NumberFormatting.XTimes), animated);
}
