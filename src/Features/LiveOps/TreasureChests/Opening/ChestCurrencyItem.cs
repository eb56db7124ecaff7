using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>A currency from a chest. The amount counts up when a video doubles it.</summary>
public sealed class ChestCurrencyItem : Component
{
    private readonly CurrencyView _view;
    private readonly AnimatedCurrencyAmountView _amount;

    public ChestCurrencyItem(float size)
    {
        var (icon, words) = (Build.Icon("", size), Build.Heading().White().Middle());
        _amount = new AnimatedCurrencyAmountView(words);
        _view = icon.Object.Add(new CurrencyView(new CurrencyIconView(icon) { CurrencySpriteType = CurrencySpriteType.Special }, _amount));

        // Aligns the amounts at the bottom, because the pictures differ in size.
        icon.With(words, 0.5f, 1, 0, -12).ToEnd().Object.Add(this);
    }

    public void Show(Currency currency) => _view.Initialize(currency);

    public void Multiply(decimal factor) => _amount.SetAmount((long)(_amount.Amount * factor));
}
