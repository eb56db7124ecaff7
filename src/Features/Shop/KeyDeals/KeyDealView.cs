using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Card of a key deal.</summary>
public sealed class KeyDealView : Component
{
    private const float CardHeight = 440;

    private readonly Game _game;
    private readonly CurrencyButton _buyButton = Build.Price().Align(CrossAlignment.Fill);
    private readonly IconLabel _worth = Build.Chip();
    private readonly Image _done = Build.Icon("done", 150);
    private readonly BuildingImage _building;
    private KeyDeal? _keyDeal;

    public KeyDealView(Game game)
    {
        (_game, _building) = (game, BuildingImage.Create(_worth, _buyButton));
        _buyButton.Button.Clicked += () => _keyDeal?.OnClicked();
        _building.Card.Clicked += () => _keyDeal?.OnClicked();
        _building.Card.High(CardHeight).With(_done, 0.5f, 0.45f).Object.Add(this);
    }

    public void Initialize(KeyDeal keyDeal)
    {
        StopListening();
        _keyDeal = keyDeal;
        _buyButton.Initialize(keyDeal.Price, _game.Balance);
        ShowWorth(keyDeal.BuildingProperties);
        Listen(UpdateVisuals, on => keyDeal.PurchasedEvent += on, on => keyDeal.PurchasedEvent -= on);
        UpdateVisuals();
    }

    // Shows the normal price, or the level that unlocks the building. There is no lock, because keys can buy it at once.
    private void ShowWorth(BuildingProperties building)
    {
        var cost = _game.BuildingsManager.GetConstructionCost(building);
        (_worth.Picture!.Sprite, _worth.Words!.LocalizedString) = building.IsUnlocked(_game.XPLevel.Level) switch
        {
            false => (Resources.Pictures["icon-experience"], Localization.Format(Localization.Key("level_x"), Localization.Integer(building.UnlockLevels[0]))),
            true when cost.Value > 0 => (CurrencySpriteAssetCollection.GetAsset(cost).DefaultSprite, Localization.Integer(cost.Value)),
            _ => (Resources.Pictures["icon-goldenKey"], Localization.Key("key_deals_only")),
        };
    }

    private void UpdateVisuals()
    {
        var isPurchased = _keyDeal!.Purchased;
        _building.Initialize(_keyDeal.BuildingProperties, _keyDeal.BuildingImageData, isLocked: isPurchased);
        _building.Card.IsInteractable = !isPurchased;
        _buyButton.Object.IsActive = !isPurchased;
        _done.Object.IsActive = isPurchased;
    }
}
