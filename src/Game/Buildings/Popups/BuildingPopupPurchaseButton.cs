using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>A price, with what it buys above it. Its setters can be chained.</summary>
public sealed class BuildingPopupPurchaseButton : Component
{
    private Action<Currency>? _onClicked;
    private Currency _price;

    public required CurrencyButton Price { get; init; }

    /// <summary>What the player gets for paying, besides the thing itself.</summary>
    public required Sign Reward { get; init; }

    /// <summary>How much less it is than usual.</summary>
    public required TextBadge Sale { get; init; }

    public static BuildingPopupPurchaseButton Create()
    {
        var (price, reward) = (Build.Price("instant"), Build.Chip());
        var sale = Build.Burst(size: 74);
        price.With(reward, 1, 0, -46, 26).With(sale, 0, 0, 18, 8);
        var button = price.Object.Add(new BuildingPopupPurchaseButton { Price = price, Reward = reward, Sale = sale });
        price.Button.Clicked += button.OnClicked;
        return button;
    }

    public BuildingPopupPurchaseButton SetPrice(Currency price, Balance balance)
    {
        _price = price;
        Price.Initialize(price, balance);
        return this;
    }

    public BuildingPopupPurchaseButton SetSale(IDiscountEvent? sale)
    {
        Sale.ShowSale(sale);
        return this;
    }

    public BuildingPopupPurchaseButton SetUpperText(ILocalizedString text)
    {
        Price.Button.Notes[0].LocalizedString = text;
        return this;
    }

    public BuildingPopupPurchaseButton SetReward(Currency reward)
    {
        Reward.Object.IsActive = reward is { IsValid: true, Value: > 0 };
        if (!Reward.Object.IsActive)
            return this;
        Reward.Picture!.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(reward, CurrencySpriteType.Default);
        Reward.Words!.LocalizedString = Localization.Integer(reward.Value, NumberFormatting.PlusX);
        return this;
    }

    /// <param name="onClicked">Gets the price.</param>
    public void Show(Action<Currency> onClicked)
    {
        _onClicked = onClicked;
        Object.IsActive = true;
    }

    public void Hide()
    {
        _onClicked = null;
        Price.Deinitialize();
        Object.IsActive = Reward.Object.IsActive = Sale.Object.IsActive = false;
    }

    private void OnClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        _onClicked?.Invoke(_price);
    }
}
