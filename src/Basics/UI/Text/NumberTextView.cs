namespace Harborside.Game.UI;

/// <summary>Shows a number with a limited number of digits, such as "99+" for 100 or more.</summary>
public sealed class NumberTextView(QVBText text, int maxDigits) : Component
{
    public void Initialize(long amount)
    {
        var cap = (long)Math.Pow(10, maxDigits);
        text.LocalizedString = amount < cap ? Localization.Integer(amount) : Localization.Integer(cap - 1, NumberFormatting.XPlus);
    }
}
