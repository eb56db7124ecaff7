/*
 * Shows a building in the shop and answers presses on it according to its unlock status.
 * Initialize binds the view to an element and chooses between a price button and a locked row,
 * which ShowWhatIsMissing fills in. Presses on the card and on the price both end in
 * OnItemClicked, which opens the purchase, spends currency to unlock, or hangs a hint on the card.
 * Deinitialize unbinds the view, after which presses do nothing until the next Initialize.
 */
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Quests;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>A building that is for sale, or what it takes to have it one day.</summary>
public sealed class BuildingShopItemView : Component
{
    public static readonly Template<BuildingShopItemView> Template = new(Create);

    private const float HintSeconds = 4, HintWidth = 400;

    /// <summary>
    /// Null while the view is unbound; OnItemClicked relies on this to ignore presses.
    /// </summary>
    private BuildingShopItemElement? _element;
    private Core.Game _game = null!;
    private HUDHint? _hint;

    public required BuildingImage BuildingImage { get; init; }

    public required IReadOnlyList<Sign> PropertyBadges { get; init; }

    public required CurrencyButton Price { get; init; }

    /// <summary>Takes the place of the price.</summary>
    public required Component LockedRoot { get; init; }

    public required Image LockedIcon { get; init; }

    public required QVBText LockedText { get; init; }

    public required TextBadge NewBanner { get; init; }

    /// <summary>How much less it costs than usual.</summary>
    public required TextBadge SaleBadge { get; init; }

    /// <summary>
    /// Sets each part on or off explicitly, so nothing of an element shown before is left standing.
    /// </summary>
    public void Initialize(BuildingShopItemElement element, Core.Game game)
    {
        (_element, _game) = (element, game);
        var (building, status) = (element.BuildingProperties, element.BuildingUnlockStatus);
        var isUnlocked = status.UnlockStatusType is BuildingUnlockStatusType.Unlocked;
        BuildingImage.Initialize(building, element.BuildingImageData, !isUnlocked);
        NewBanner.Object.IsActive = isUnlocked && element.IsNew;
        // A locked building passes null here, so its sale is not advertised.
        SaleBadge.ShowSale(isUnlocked ? game.LiveOpsEventQueryManager.FindBuildingSale(building, instant: false) : null);
        ShowBadges(building, isUnlocked);
        // A building locked by currency shows its unlock price as a button only once the player
        // can pay it. Until then the locked row shows how much has been gathered.
        var canBeUnlocked = status.UnlockStatusType is BuildingUnlockStatusType.CurrencyLocked
            && game.Balance.CanAfford(status.UnlockCurrency);
        Price.Object.IsActive = isUnlocked || canBeUnlocked;
        LockedRoot.Object.IsActive = !Price.Object.IsActive;
        // The same button carries two kinds of price: the construction cost when unlocked, the
        // unlock cost otherwise.
        if (Price.Object.IsActive)
            Price.Initialize(isUnlocked ? game.BuildingsManager.GetConstructionCost(building) : status.UnlockCurrency, game.Balance);
        else
            ShowWhatIsMissing(building, status);
        // Comes after IsNew was read for the banner, so that this showing does not take away its
        // own mark. Locked buildings are not counted as viewed.
        if (isUnlocked)
            game.BuildingsManager.AddViewedShopBuilding(building);
    }

    public void Deinitialize()
    {
        Price.Deinitialize();
        _element = null;
    }

    private static BuildingShopItemView Create()
    {
        var price = Build.Price();
        Sign[] badges = [Build.Chip(), Build.Chip()];
        var words = Build.Strong().White();
        var lockedIcon = Build.Icon("lock", 44);
        var locked = Build.Row(Build.Tight, lockedIcon, words).High(68);
        var image = BuildingImage.Create(
            Build.Row(Build.Tight, badges), Build.Column(0, price.Stand(Stand.Fill), locked.Centred()));
        var (banner, sale) = (Build.Flag("new"), Build.Burst());
        var view = image.With(banner, 0.15f, 0.17f).With(sale, 0.86f, 0.2f).Object.Add(new BuildingShopItemView
        {
            BuildingImage = image,
            PropertyBadges = badges,
            Price = price,
            LockedRoot = locked,
            LockedIcon = lockedIcon,
            LockedText = words,
            NewBanner = banner,
            SaleBadge = sale,
        });
        // Both lead to the same handler, so the outcome depends on the status and not on where the
        // player pressed.
        image.Card.Clicked += view.OnItemClicked;
        price.Button.Clicked += view.OnItemClicked;
        return view;
    }

    private void ShowWhatIsMissing(BuildingProperties building, BuildingUnlockStatus status)
    {
        // An unlock level above the highest level can never be reached, which means there are no
        // more to get: with a maximum of 60, level 61 shows the done icon and the number owned.
        var hasAll = status.UnlockLevel > _game.XPLevel.MaxLevel;
        LockedIcon.Sprite = status.UnlockStatusType is BuildingUnlockStatusType.CurrencyLocked
            ? CurrencySpriteAssetCollection.GetAsset(status.UnlockCurrency).DefaultSprite
            : Resources.Pictures[hasAll ? "icon-done" : "icon-lock"];
        // The arm with hasAll must stand before the plain LevelLocked arm, which would otherwise
        // catch it and name an unreachable level.
        LockedText.LocalizedString = status.UnlockStatusType switch
        {
            BuildingUnlockStatusType.LevelLocked when hasAll =>
                Localization.Integer(_game.BuildingsManager.GetTotalBuildingCount(building)),
            BuildingUnlockStatusType.LevelLocked => Localization.Format(
                Localization.Key(building.IsUnlocked(_game.XPLevel.Level) ? "shop_one_more_at" : "level_x"),
                Localization.Integer(status.UnlockLevel)),
            BuildingUnlockStatusType.CurrencyLocked => Localization.Format(
                "{0}/{1}",
                Localization.Integer(_game.Balance.GetValue(status.UnlockCurrency.Name)),
                Localization.Integer(status.UnlockCurrency.Value)),
            _ => Localization.Key("shop_one_by_one"),
        };
    }

    private void ShowBadges(BuildingProperties building, bool isUnlocked)
    {
        // With the feature off, or the building locked, the list is empty and the loop below hides
        // all badges.
        var properties = isUnlocked && _game.Properties.FeatureFlagProperties.BuildingPropertyPreviewInShop
            ? _game.Properties.BuildingPreviewBadgeProperties.GetBadgeProperties(building.BuildingType)
            : [];
        // Runs over the badges and not the properties: with two badges and one property the second
        // is hidden, and a third property would not be shown.
        for (var index = 0; index < PropertyBadges.Count; index++)
        {
            var line = index < properties.Count
                ? BuildingPropertyLines.GetPropertyLine(properties[index], building, building: null, building.GetShopObtainSource())
                : null;
            var badge = PropertyBadges[index];
            badge.Object.IsActive = line != null;
            if (line != null)
                (badge.Picture!.Sprite, badge.Words!.LocalizedString) = (line.Icon, line.AmountText);
        }
    }

    private void OnItemClicked()
    {
        // Also takes the building out of the element, for use in the cases below.
        if (_element is not { BuildingProperties: var building } element)
            return;
        switch (element.BuildingUnlockStatus)
        {
            case { UnlockStatusType: BuildingUnlockStatusType.Unlocked }:
                _game.PopupManager.RequestInActiveSequence(new PurchaseBuildingPopupRequest(
                    building, element.BuildingImageData, building.GetShopObtainSource(), buildingSaleEvent: null, allowPurchasing: true));
                break;
            // Only rare decorations can be unlocked with currency here; another building with this
            // status does not react.
            case { UnlockStatusType: BuildingUnlockStatusType.CurrencyLocked } status when building is RareDecorationBuildingProperties rare:
                Unlock(rare, status.UnlockCurrency);
                break;
            case { UnlockStatusType: BuildingUnlockStatusType.PreviousLocked }:
                Explain(Localization.Key("shop_locked_in_turn"));
                break;
            // Beyond the highest level there is nothing to wait for, so no hint appears. Otherwise
            // the text depends on whether a further copy, a rare decoration or an ordinary
            // building is locked.
            case { UnlockStatusType: BuildingUnlockStatusType.LevelLocked } status when status.UnlockLevel <= _game.XPLevel.MaxLevel:
                Explain(Localization.Format(
                    Localization.Key(
                        building.IsUnlocked(_game.XPLevel.Level) ? "shop_locked_more"
                        : building is RareDecorationBuildingProperties ? "shop_locked_rare" : "shop_locked"),
                    Localization.Integer(status.UnlockLevel)));
                break;
        }
    }

    // Hangs on the name, so that it can be seen on the lowest card too.
    private void Explain(ILocalizedString text)
    {
        // Only one hint of this view stands at a time; a second press replaces the first.
        _hint?.Object.Destroy();
        var words = Build.Strong(new UIText(text)).Wrapped().Wide(HintWidth);
        _hint = HUDHint.Create(BuildingImage.Card.Name, words, HintSeconds);
        _hint.Open();
    }

    private void Unlock(RareDecorationBuildingProperties building, Currency price)
    {
        // Asked again at the press, because the card can be pressed while the price is still out
        // of reach, and the balance may have changed since Initialize.
        if (_game.Balance.CanAfford(price))
        {
            _game.BuildingsManager.SpendCurrencyToUnlockRareDecoration(building, price);
            return;
        }
        var currency = CurrencySpriteAssetCollection.GetAsset(price).PluralName;
        // Too little currency leads to an explanation, whose left button goes on to the daily
        // quests.
        _game.PopupManager.RequestInActiveSequence(new GenericPopupRequest("building_warehouse_buy_slot_confirm")
            .SetTexts(
                Localization.Format(Localization.Key("not_enough_x"), currency),
                Localization.Format(Localization.Key("earn_more_x_daily"), currency))
            .SetLeftButton(Localization.Key("dots_list"), () =>
            {
                var quests = new DailyQuestsPopupRequest();
                _game.PopupManager.RequestInActiveSequence(quests);
                // Needs the very request made above, as it marks the popup below which the others
                // are closed. It must therefore be requested first.
                _game.PopupManager.CloseAllPopupsBelow(quests);
            }));
    }
}
