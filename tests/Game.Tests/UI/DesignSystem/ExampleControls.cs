using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

/// <summary>Controls with example contents.</summary>
internal static class ExampleControls
{
    public static CurrencyButton Costs(CurrencyButton button, CurrencyType type, long amount)
    {
        button.CurrencyView.Initialize(type, amount);
        return button;
    }

    public static QVBButton Off(QVBButton button)
    {
        button.IsInteractable = false;
        return button;
    }

    public static IconLabel Counted(string icon, string amount, float width)
    {
        var counter = Build.Counter(icon, width);
        counter.Words!.LocalizedString = Localization.Literal(amount);
        return counter;
    }
}
