using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Quests;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Card of a building in the shop, with its price or with what the player needs to unlock it.</summary>
public sealed class BuildingShopItemView : Component
{
    private readonly Game _game;
    private readonly IconLabel[] _badges = [Build.Chip(), Build.Chip()];
    private readonly Image _lockedIcon = Build.Icon("lock", 44);
    private readonly QVBText _lockedText = Build.Strong().White();
    private readonly ProgressBarWithText _progress = Build.Progress(ProgressBarType.Default_Gold);
    private readonly Component _locked;
    private readonly TextBadge _newFlag = Build.Flag("new"), _saleBadge = Build.Burst();
    private readonly CurrencySaleButton _button = Build.SalePrice();
    private readonly Tweener _unlockableTweener;
    private BuildingShopItemElement? _element;

    public BuildingShopItemView(Game game)
    {
        (_game, Price) = (game, new CurrencyButton(_button.Button, Prices.NewCurrencyView));
        _unlockableTweener = Price.Object.Add(
            new Tweener(Tween.Scale(1, 1.12f).On(Price.CurrencyView).Over(0.7f, Ease.ThereAndBack)) { Loop = true });
        _locked = Build.Row(Build.Tight, _lockedIcon, _lockedText, _progress.Wide(140).Centred()).High(68).Centred();
        BuildingImage = BuildingImage.Create(Build.Row(Build.Tight, [.. _badges]), Build.Column(0, Price.Align(CrossAlignment.Fill), _locked));
        BuildingImage.Card.Clicked += OnItemClicked;
        Price.Button.Clicked += OnItemClicked;
        BuildingImage.With(_newFlag, 0.15f, 0.19f).With(_saleBadge, 0.86f, 0.23f).Object.Add(this);
        Listen(OnBalanceChanged, on => game.Balance.BalanceChangedEvent += on, on => game.Balance.BalanceChangedEvent -= on);
    }

    public BuildingImage BuildingImage { get; }

    public CurrencyButton Price { get; }

    public ComparisonCurrencyViews Prices => _button.CurrencyViews;

    public void Initialize(BuildingShopItemElement element)
    {
        _element = element;
        var building = element.BuildingProperties;
        var status = element.BuildingUnlockStatus;
        var isUnlocked = element.IsForSale;
        BuildingImage.Initialize(building, element.BuildingImageData, !isUnlocked);
        if (isUnlocked)
            BuildingImage.WarnAboutSurface(building, _game.IslandsManager);
        _newFlag.Object.IsActive = element.IsNew;
        _saleBadge.TryShowSalePercentage(isUnlocked ? _game.Sales.FindBuildingSale(building, instant: false) : null, animated: false);
        if (element.IsOnSale)
            BuildingImage.Card.Rays = 0;
        ShowBadges(element);
        var canBeUnlocked = status.UnlockStatusType is BuildingUnlockStatusType.CurrencyLocked
            && _game.Balance.CanAfford(status.UnlockCurrency);
        Price.Object.IsActive = isUnlocked || canBeUnlocked;
        _locked.Object.IsActive = !Price.Object.IsActive;
        if (canBeUnlocked)
            _unlockableTweener.PlayIfStopped();
        else
            _unlockableTweener.StopAndReset();
        if (!Price.Object.IsActive)
        {
            ShowRequirement(building, status);
            return;
        }
        Price.Initialize(isUnlocked ? _game.BuildingsManager.GetConstructionPrice(building) : status.UnlockCurrency, _game.Balance);
        Prices.OldCurrencyView.Initialize(
            isUnlocked ? _game.BuildingsManager.GetConstructionCost(building) : status.UnlockCurrency);
    }

    // A card that is locked by a currency shows how much of it the player has, and then the button that unlocks the building.
    private void OnBalanceChanged(Currencies old, Currencies balance, FlyingCurrenciesData animation)
    {
        if (Object.IsActiveInScene && _element is { BuildingUnlockStatus.UnlockStatusType: BuildingUnlockStatusType.CurrencyLocked } element)
            Initialize(element);
    }

    private void ShowRequirement(BuildingProperties building, BuildingUnlockStatus status)
    {
        var price = status.UnlockCurrency;
        var needsCurrency = status.UnlockStatusType is BuildingUnlockStatusType.CurrencyLocked;
        (_progress.Object.IsActive, _lockedText.Object.IsActive) = (needsCurrency, !needsCurrency);
        if (needsCurrency)
        {
            _lockedIcon.Sprite = CurrencySpriteAssetCollection.GetAsset(price).DefaultSprite;
            _progress.SetProgress(_game.Balance.GetValue(price.Name), price.Value);
            return;
        }
        var hasAll = status.UnlockLevel > _game.XPLevel.MaxLevel;
        _lockedIcon.Sprite = Resources.Pictures[hasAll ? "icon-done" : "icon-lock"];
        _lockedText.LocalizedString = status.UnlockStatusType switch
        {
            BuildingUnlockStatusType.LevelLocked when hasAll =>
                Localization.Integer(_game.BuildingsManager.GetTotalBuildingCount(building)),
            BuildingUnlockStatusType.LevelLocked => Localization.Format(
                Localization.Key(building.IsUnlocked(_game.XPLevel.Level) ? "shop_one_more_at" : "level_x"),
                Localization.Integer(status.UnlockLevel)),
            _ => Localization.Key("shop_one_by_one"),
        };
    }

    private void ShowBadges(BuildingShopItemElement element)
    {
        var building = element.BuildingProperties;
        var properties = element.IsForSale && _game.Properties.FeatureFlagProperties.BuildingPropertyPreviewInShop
            ? _game.Properties.BuildingPreviewBadgeProperties.GetBadgeProperties(building.BuildingType)
            : [];
        for (var index = 0; index < _badges.Length; index++)
        {
            var line = index < properties.Count
                ? BuildingPropertyLines.GetPropertyLine(properties[index], building, building: null, building.GetShopObtainSource())
                : null;
            _badges[index].Object.IsActive = line != null;
            if (line != null)
                (_badges[index].Picture!.Sprite, _badges[index].Words!.LocalizedString) = (line.Icon, GetText(line, properties[index], building));
        }
    }

    // The cards are narrow, so the seconds are hidden if they are 0.
    private static ILocalizedString? GetText(BuildingPropertyLine line, BuildingProperty property, BuildingProperties building) =>
        property is BuildingProperty.TimeUntilProfit && building is ICommercialBuildingProperties { ProfitDurationSeconds: var seconds }
            ? Localization.TimeSpan(TimeSpan.FromSeconds(seconds), hideSecondPartWhenZero: true)
            : line.AmountText;

    private void OnItemClicked()
    {
        if (_element is not { BuildingProperties: var building } element)
            return;
        switch (element.BuildingUnlockStatus)
        {
            case { UnlockStatusType: BuildingUnlockStatusType.Unlocked }:
                _game.PopupManager.RequestInActiveSequence(new PurchaseBuildingPopupRequest(
                    building, element.BuildingImageData, building.GetShopObtainSource()));
                break;
            case { UnlockStatusType: BuildingUnlockStatusType.CurrencyLocked } status when building is RareDecorationBuildingProperties rare:
                Unlock(rare, status.UnlockCurrency);
                break;
        }
    }

    private void Unlock(RareDecorationBuildingProperties building, Currency price)
    {
        if (_game.Balance.CanAfford(price))
        {
            _game.BuildingsManager.SpendCurrencyToUnlockRareDecoration(building, price);
            return;
        }
        var currency = CurrencySpriteAssetCollection.GetAsset(price).PluralName;
        _game.PopupManager.RequestInActiveSequence(new GenericPopupRequest("building_warehouse_buy_slot_confirm")
            .SetTexts(
                Localization.Format(Localization.Key("not_enough_x"), currency),
                Localization.Format(Localization.Key("earn_more_x_daily_quests"), currency))
            .SetLeftButton(Localization.Format(Localization.Key("earn_x"), currency), () =>
            {
                var quests = new DailyQuestsPopupRequest();
                _game.PopupManager.RequestInActiveSequence(quests);
                _game.PopupManager.CloseAllPopupsBelow(quests);
            }));
    }
}
