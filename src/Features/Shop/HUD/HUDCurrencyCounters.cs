using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>
/// Small counters for keys, tokens, shovels and friend points. Each is visible while the player has some. A click explains the currency and
/// offers to open the place where it is used.
/// </summary>
public sealed class HUDCurrencyCounters : Component
{
    private const int MaxDigits = 3;

    private readonly Balance _balance;
    private readonly PopupManager _popupManager;
    private readonly IconLabel[] _labels;
    private readonly NumberTextView[] _amounts;

    /// <param name="targets">Receives the positions to which earned currencies fly.</param>
    public HUDCurrencyCounters(Balance balance, PopupManager popupManager, Dictionary<CurrencyType, CurrencyAnimationTarget> targets)
    {
        (_balance, _popupManager) = (balance, popupManager);
        _labels = [.. CurrencySpriteAssetCollection.CollectedCurrencies.Select(CreateSign)];
        _amounts = [.. _labels.Select(static label => label.Object.Add(new NumberTextView(label.Words!, MaxDigits)))];
        foreach (var (type, label) in CurrencySpriteAssetCollection.CollectedCurrencies.Zip(_labels))
            targets[type] = CurrencyAnimationTarget.Create(label, label.Picture!);
        Listen(OnBalanceChanged, on => balance.BalanceChangedEvent += on, on => balance.BalanceChangedEvent -= on);
        Show();
        Build.Row(Build.Tight, _labels).Object.Add(this);
    }

    private static PopupRequest GetPopupOfUse(CurrencyType type) => type switch
    {
        CurrencyType.Token => new WheelOfFortunePopupRequest(),
        CurrencyType.Shovel => new ShopPopupRequest(ShopMenuTabs.RareDecorations),
        CurrencyType.FriendPoint => new SocialPopupRequest(SocialPopupTab.Rewards),
        _ => new ShopPopupRequest(ShopMenuTabs.Chests),
    };

    private IconLabel CreateSign(CurrencyType type)
    {
        var (icon, amount) = (Build.Icon("", 34), Build.Text(default, new TextSize(20, true)).White());
        icon.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(type, CurrencySpriteType.Default);
        var ground = Build.Framed(Surfaces.Tag, Build.Row(4, icon, amount), new Insets(6, 0, 12, 0)).High(36);
        ground.Object.Get<Surface>()!.CatchesPointer = true;
        HUDTooltip? tooltip = null;
        FocusRing.Around(ground.Object.Add(new Button())).Clicked += () => Explain(tooltip ??= CreateTooltip(ground, type), type);
        HoverTooltip.On(ground, new UIText(CurrencySpriteAssetCollection.GetAsset(type).Use));
        return ground.Object.Add(new IconLabel { Picture = icon, Words = amount });
    }

    private HUDTooltip CreateTooltip(Component sign, CurrencyType type)
    {
        var tooltip = new HUDTooltip(sign);
        tooltip.ShopButton.Clicked += () =>
        {
            tooltip.Hint.Hide();
            _popupManager.RequestInActiveSequence(GetPopupOfUse(type));
        };
        return tooltip;
    }

    private void Explain(HUDTooltip tooltip, CurrencyType type)
    {
        if (tooltip.Hint.IsVisible)
        {
            tooltip.Hint.Hide();
            return;
        }
        var currency = CurrencySpriteAssetCollection.GetAsset(type);

        // The counter itself has no space for large amounts.
        var title = Localization.Format("{0}: {1}", currency.PluralName, Localization.Integer(_balance.GetValue(type)));
        tooltip.Show(currency.DefaultSprite, title, currency.Use, hasShopButton: !_popupManager.IsShowingPopup);
    }

    private void OnBalanceChanged(Currencies before, Currencies now, FlyingCurrenciesData flying)
    {
        if (CurrencySpriteAssetCollection.CollectedCurrencies.Any(type => before.GetValue(type) != now.GetValue(type)))
            Show();
    }

    private void Show()
    {
        foreach (var (type, view) in CurrencySpriteAssetCollection.CollectedCurrencies.Zip(_amounts))
        {
            var amount = _balance.GetValue(type);
            view.Object.IsActive = amount > 0;
            view.Initialize(amount);
        }
    }
}
