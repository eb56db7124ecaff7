/*
 * Shows a building that is sold for keys and opens its purchase popup when pressed. Create wires
 * the clicks once, while Initialize binds the card to a deal and can be called again with another
 * one. UpdateVisuals runs at binding and whenever the deal reports its purchase. Deinitialize ends
 * the binding. Nothing is paid for here, as OnBuyPressed only requests the next popup.
 */
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>The card of a building for keys.</summary>
public sealed class KeyDealView : Component
{
    private const float CardHeight = 440;

    private Core.Game _game = null!;
    /// <summary>
    /// Null while the card is unbound. The subscription to PurchasedEvent lasts just as long as
    /// this is set.
    /// </summary>
    private KeyDeal? _keyDeal;

    public required BuildingImage Building { get; init; }

    public required CurrencyButton CurrencyButton { get; init; }

    /// <summary>What it would cost in the shop, or from which level on it is there.</summary>
    public required Sign Worth { get; init; }

    public required Component PurchasedBanner { get; init; }

    public static KeyDealView Create()
    {
        var (price, worth) = (Build.Price().Stand(Stand.Fill), Build.Chip());
        var building = BuildingImage.Create(worth, price);
        var banner = Build.Icon("done", 150);
        var view = building.Card.High(CardHeight).With(banner, 0.5f, 0.45f).Object.Add(new KeyDealView
        {
            Building = building,
            CurrencyButton = price,
            Worth = worth,
            PurchasedBanner = banner,
        });
        price.Button.Clicked += view.OnBuyPressed;
        building.Card.Clicked += view.OnBuyPressed;
        return view;
    }

    public void Initialize(KeyDeal keyDeal, Core.Game game)
    {
        // Lets go of the former deal first. Without this a reused card would still react to the
        // old deal, or be subscribed twice to the same one.
        Deinitialize();
        (_keyDeal, _game) = (keyDeal, game);
        CurrencyButton.Initialize(keyDeal.Price, game.Balance);
        var (building, isUnlocked) = (keyDeal.BuildingProperties, keyDeal.BuildingProperties.IsUnlocked(game.XPLevel.Level));
        var cost = game.BuildingsManager.GetConstructionCost(building);
        // Hidden only for an unlocked building that costs nothing; a locked one always shows its
        // level.
        Worth.Object.IsActive = !isUnlocked || cost.Value > 0;
        // Picture and words follow the same flag. An unlocked building that costs 500 shows the
        // currency's sprite and 500, a locked one the lock and its first unlock level.
        Worth.Picture!.Sprite = isUnlocked
            ? CurrencySpriteAssetCollection.GetAsset(cost).DefaultSprite
            : Resources.Pictures["icon-lock"];
        Worth.Words!.LocalizedString = isUnlocked
            ? Localization.Integer(cost.Value)
            : Localization.Format(Localization.Key("level_x"), Localization.Integer(building.UnlockLevels[0]));
        keyDeal.PurchasedEvent += UpdateVisuals;
        UpdateVisuals();
    }

    public void Deinitialize()
    {
        // Nothing is bound before the first Initialize or after an earlier release, and both cases
        // come through here.
        if (_keyDeal != null)
            _keyDeal.PurchasedEvent -= UpdateVisuals;
        _keyDeal = null;
        CurrencyButton.Deinitialize();
    }

    protected override void OnDestroyed() => Deinitialize();

    private void UpdateVisuals()
    {
        // Can't be null here: Initialize sets it before calling, and Deinitialize unsubscribes
        // before it clears the field.
        var isPurchased = _keyDeal!.Purchased;
        // The locked look stands for a deal that is already bought; the player's level plays no
        // part in it.
        Building.Initialize(_keyDeal.BuildingProperties, _keyDeal.BuildingImageData, isLocked: isPurchased);
        Building.Card.IsInteractable = !isPurchased;
        CurrencyButton.Object.IsActive = !isPurchased;
        PurchasedBanner.Object.IsActive = isPurchased;
    }

    private void OnBuyPressed()
    {
        // Ignores a press on an unbound card or on a deal that is already bought.
        if (_keyDeal is { Purchased: false })
            _game.PopupManager.RequestInActiveSequence(new KeyDealBuildingPopupRequest(_keyDeal));
    }
}
