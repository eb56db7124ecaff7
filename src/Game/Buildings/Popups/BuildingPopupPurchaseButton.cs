using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>A button with a price, a text above the price, and an optional reward. Its setters can be chained.</summary>
public sealed class BuildingPopupPurchaseButton : Component
{
    private readonly CurrencySaleButton _sale = Build.SalePrice("instant");
    private readonly CurrencyButton _price;
    private readonly IconLabel _reward = Build.Chip();
    private Action<Currency>? _onClicked;

    public BuildingPopupPurchaseButton()
    {
        _price = new CurrencyButton(_sale.Button, _sale.CurrencyViews.NewCurrencyView);
        _price.Button.Clicked += OnClicked;
        _price.With(_reward, 1, 0, -46, 26).Object.Add(this);
    }

    /// <param name="price">The price without a sale.</param>
    /// <param name="sale">The sale that lowers the price, if there is one.</param>
    public BuildingPopupPurchaseButton SetPrice(Currency price, Balance balance, IDiscountEvent? sale = null)
    {
        _sale.Initialize(price.ApplyDiscount(sale), price, balance, sale);
        _price.Initialize(_sale.Price, balance);
        return this;
    }

    public BuildingPopupPurchaseButton SetUpperText(ILocalizedString text)
    {
        _price.Button.Notes[^1].LocalizedString = text;
        return this;
    }

    /// <summary>Shows what the player receives in addition, such as keys for an upgrade.</summary>
    public BuildingPopupPurchaseButton SetReward(Currency reward)
    {
        _reward.Object.IsActive = reward is { IsValid: true, Value: > 0 };
        if (!_reward.Object.IsActive)
            return this;
        _reward.Picture!.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(reward, CurrencySpriteType.Default);
        _reward.Words!.LocalizedString = Localization.Integer(reward.Value, NumberFormatting.PlusX);
        return this;
    }

    /// <param name="onClicked">Receives the price.</param>
    public void Show(Action<Currency> onClicked)
    {
        _onClicked = onClicked;
        Object.IsActive = true;
    }

    public void Hide()
    {
        _onClicked = null;
        _price.Deinitialize();
        Object.IsActive = _reward.Object.IsActive = false;
    }

    private void OnClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        _onClicked?.Invoke(_sale.Price);
    }
}
