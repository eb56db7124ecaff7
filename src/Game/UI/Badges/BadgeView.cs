namespace Harborside.Game.UI;

/// <summary>How many things wait.</summary>
public sealed class BadgeView : Component
{
    private const int FontSize = 24, SmallFontSize = 20;

    public required QVBText Text { get; init; }

    public void SetAmount(int amount) => SetAmount(amount > 0, amount);

    public void SetAmount(bool isActive, int amount)
    {
        Object.IsActive = isActive;
        Text.LocalizedString = Localization.Integer(amount);
        Text.ApplyFontSize(amount < 100 ? FontSize : SmallFontSize);
    }
}
