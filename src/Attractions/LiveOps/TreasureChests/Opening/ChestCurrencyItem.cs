using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>An amount that was in a chest. It counts up when a film doubles it.</summary>
public sealed class ChestCurrencyItem : Component
{
    public required CurrencyView CurrencyView { get; init; }

    public required AnimatedCurrencyAmountView AmountView { get; init; }

    public static ChestCurrencyItem Create(float size)
    {
        var (icon, words) = (Build.Icon("", size), Build.Words(default, new TextSize(size * 0.3f, true)).White().Middle());
        var amount = words.Object.Add(new AnimatedCurrencyAmountView
        {
            AmountText = words,
            NumberTweener = words.Object.Add(new NumberTweener()),
        });
        var kind = icon.Object.Add(new CurrencyIconView(icon) { CurrencySpriteType = CurrencySpriteType.Special });
        return icon.With(words, 0.5f, 0.9f).Object.Add(new ChestCurrencyItem
        {
            CurrencyView = icon.Object.Add(new CurrencyView { CurrencyComponents = [kind, amount] }),
            AmountView = amount,
        });
    }
}
