using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Keys, tokens and shovels, each from the moment one has some.</summary>
public sealed class HUDPurse : Component
{
    private static readonly CurrencyType[] Types =
        [CurrencyType.SilverKey, CurrencyType.GoldKey, CurrencyType.DiamondKey, CurrencyType.Token, CurrencyType.Shovel];

    private readonly Balance _balance;
    private readonly Sign[] _signs;

    private HUDPurse(Balance balance, Sign[] signs) => (_balance, _signs) = (balance, signs);

    public static Component Create(Balance balance)
    {
        Sign[] signs = [.. Types.Select(CreateSign)];
        return Build.Row(Build.Tight, signs).Object.Add(new HUDPurse(balance, signs));
    }

    protected override void OnCreated()
    {
        _balance.BalanceChangedEvent += OnBalanceChanged;
        Show();
    }

    protected override void OnDestroyed() => _balance.BalanceChangedEvent -= OnBalanceChanged;

    private static Sign CreateSign(CurrencyType type)
    {
        var (icon, amount) = (Build.Icon("", 34), Build.Words(default, new TextSize(20, true)).White());
        icon.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(type, CurrencySpriteType.Default);
        var ground = Build.Framed(Surfaces.Tag, Build.Row(4, icon, amount), new Insets(6, 0, 12, 0)).High(36);
        return ground.Object.Add(new Sign { Picture = icon, Words = amount });
    }

    private void OnBalanceChanged(Currencies before, Currencies now, FlyingCurrenciesData flying)
    {
        if (Types.Any(type => before.GetValue(type) != now.GetValue(type)))
            Show();
    }

    private void Show()
    {
        foreach (var (type, sign) in Types.Zip(_signs))
        {
            var amount = _balance.GetValue(type);
            sign.Object.IsActive = amount > 0;
            sign.Words!.LocalizedString = Localization.Integer(amount);
        }
    }
}
