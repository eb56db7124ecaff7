using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>An amount that was in a chest. It counts up when a film doubles it.</summary>
public sealed class ChestCurrencyItem : Component
{
    private readonly CurrencyView _view;
    private readonly AnimatedCurrencyAmountView _amount;

    public ChestCurrencyItem(float size)
    {
        var (icon, words) = (Build.Icon("", size), Build.Heading().White().Middle());
        _amount = new AnimatedCurrencyAmountView(words);
        _view = icon.Object.Add(new CurrencyView(new CurrencyIconView(icon) { CurrencySpriteType = CurrencySpriteType.Special }, _amount));

        // Amounts stand on one line, however large their pictures are.
        icon.With(words, 0.5f, 1, 0, -12).ToEnd().Object.Add(this);
    }

    public void Show(Currency currency) => _view.Initialize(currency);

    public void Multiply(decimal factor) => _amount.SetAmount((long)(_amount.Amount * factor));
}
