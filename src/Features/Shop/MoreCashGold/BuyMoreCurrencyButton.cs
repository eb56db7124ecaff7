using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Button for a payment in gold, or in cash and gold.</summary>
public sealed class BuyMoreCurrencyButton : Component
{
    private readonly QVBText _gold = Build.Heading(), _cash = Build.Heading(), _plus = Build.Heading(UIText.Literal("+"));
    private readonly Image _cashIcon = Build.Icon("cash", 48);

    public BuyMoreCurrencyButton()
    {
        var goldIcon = Build.Icon("gold", 48);
        var content = Build.Row(Build.Tight, Build.Row(6, goldIcon, _gold), _plus, Build.Row(6, _cashIcon, _cash));
        Button = Build.Pressable(Tone.Gold, content, 22, 76, [_gold, _plus, _cash], [goldIcon, _cashIcon]);
        Button.Object.Add(this);
    }

    public QVBButton Button { get; }

    public Currencies Currencies { get; private set; } = [];

    public void Initialize(Currencies currencies)
    {
        Currencies = currencies;
        var hasCash = currencies.Contains(CurrencyType.Cash);
        _plus.Object.IsActive = _cashIcon.Object.IsActive = _cash.Object.IsActive = hasCash;
        _gold.LocalizedString = Localization.Integer(currencies.GetValue(CurrencyType.Gold));
        _cash.LocalizedString = Localization.Integer(currencies.GetValue(CurrencyType.Cash));
        Button.SetInteractableStyle(hasCash ? ButtonStyleType.RectangleLarge_Green : ButtonStyleType.RectangleLarge_Gold);
    }
}
