namespace Harborside.Game.UI;

/// <summary>A count for a small place: more than it has digits for is "99+".</summary>
public sealed class NumberTextView(QVBText text, int maxDigits) : Component
{
    public void Initialize(long amount)
    {
        var cap = (long)Math.Pow(10, maxDigits);
        text.LocalizedString = amount < cap ? Localization.Integer(amount) : Localization.Integer(cap - 1, NumberFormatting.XPlus);
    }
}
