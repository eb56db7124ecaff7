using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Two prices for the same construction or upgrade: one that takes time, and one that is instant.</summary>
public sealed class BuildingPopupPurchaseButtonsContent : Component
{
    private static readonly ILocalizedString Instant = Localization.Key("instant");

    private readonly QVBText _title = Build.Heading().Middle();
    private readonly BuildingsManager _buildingsManager;
    private readonly Balance _balance;
    private readonly PopupManager _popupManager;
    private readonly IslandsManager _islandsManager;
    private readonly ISales _sales;

    public BuildingPopupPurchaseButtonsContent(Game game)
    {
        _buildingsManager = game.BuildingsManager;
        _balance = game.Balance;
        _popupManager = game.PopupManager;
        _islandsManager = game.IslandsManager;
        _sales = game.Sales;
        ButtonsTutorialMask = Build.Column(Build.Tight, _title, Build.Row(Build.Near, TimedButton.Grow(), InstantButton.Grow()));
        ButtonsTutorialMask.Object.Add(this);
    }

    public BuildingPopupPurchaseButton TimedButton { get; } = new();

    public BuildingPopupPurchaseButton InstantButton { get; } = new();

    /// <summary>The title and the buttons, to which tutorials point.</summary>
    public Component ButtonsTutorialMask { get; }

    /// <summary>Whether anything can be bought here. False for a building that has all its upgrades.</summary>
    public bool HasPrice => Object.IsActive && TimedButton.Object.IsActive;

    public void Show(BuildingPopupRequest request)
    {
        Hide();
        Object.IsActive = true;
        switch (request)
        {
            case PurchaseBuildingPopupRequest:
                ShowPurchase(request);
                break;
            case IPricedBuildingPopupRequest priced:
                _title.LocalizedString = Localization.Key("purchase_verb");
                TimedButton.SetPrice(priced.Price, _balance).SetUpperText(ToText(request.BuildingProperties.ConstructionDurationSeconds))
                    .Show(_ => Start(priced.CreateBuilderRequest()));
                break;
            case InfoBuildingPopupRequest:
                Hide();
                break;
            case UpgradeBuildingPopupRequest { Building: { } building }:
                ShowUpgrade(building);
                break;
            case WarehouseBuildingPopupRequest warehouse:
                ShowWarehouse(warehouse);
                break;
            default:
                Hide();
                throw new ArgumentOutOfRangeException(nameof(request), request, "No purchase is known for this request.");
        }
    }

    /// <summary>Shows another construction time than that of the building.</summary>
    public void OverrideCashBuildTime(double seconds) =>
        TimedButton.SetUpperText(Localization.ShortTimeSpan(TimeSpan.FromSeconds(seconds)));

    public void Hide()
    {
        Object.IsActive = false;
        TimedButton.Hide();
        InstantButton.Hide();
    }

    private static ILocalizedString ToText(int seconds) =>
        seconds == 0 ? Instant : Localization.TimeSpan(TimeSpan.FromSeconds(seconds), hideSecondPartWhenZero: true);

    private void Start(BuildingBuilderRequest request) => BuildingPlacement.StartBuildingBuilder(_popupManager, _islandsManager, request);

    private void ShowPurchase(BuildingPopupRequest request)
    {
        var properties = request.BuildingProperties;
        var duration = properties.ConstructionDurationSeconds;
        _title.LocalizedString = Localization.Key("purchase_verb");
        TimedButton.SetPrice(_buildingsManager.GetConstructionCost(properties), _balance, _sales.FindBuildingSale(properties, instant: false))
            .SetUpperText(ToText(duration)).Show(price => Place(price, duration));
        if (duration > 0)
        {
            InstantButton
                .SetPrice(_buildingsManager.GetInstantConstructionCost(properties), _balance, _sales.FindBuildingSale(properties, instant: true))
                .SetUpperText(Instant).Show(price => Place(price, seconds: 0));
        }

        void Place(Currency price, int seconds) => Start(new ShopBuildingBuilderRequest(
            properties, request.BuildingImageData, price, seconds, allowBuildMore: true)
        {
            BuildingsManager = _buildingsManager,
        });
    }

    private void ShowUpgrade(IBuilding building)
    {
        var maxLevel = building.BuildingProperties.MaximumLevel;
        if (maxLevel < 1)
        {
            Hide();
            return;
        }
        if (building.CurrentLevel >= maxLevel)
        {
            _title.LocalizedString = Localization.ToUpper(Localization.Key("max"));
            return;
        }
        _title.LocalizedString = Localization.Format(Localization.Key("upgrade_to_level_x"), Localization.Integer(building.CurrentLevel + 1));
        TimedButton.SetPrice(building.TimedUpgradeCost, _balance, _sales.FindUpgradeSale(building.BuildingProperties, instant: false))
            .SetUpperText(ToText(building.TimedUpgradeDuration)).SetReward(building.TimedUpgradeReward)
            .Show(price => Upgrade(price, building.TimedUpgradePrice, instant: false));
        InstantButton.SetPrice(building.InstantUpgradeCost, _balance, _sales.FindUpgradeSale(building.BuildingProperties, instant: true))
            .SetUpperText(Instant).SetReward(building.InstantUpgradeReward)
            .Show(price => Upgrade(price, building.InstantUpgradePrice, instant: true));

        // The sale may have ended since the price was shown.
        void Upgrade(Currency shown, Currency price, bool instant)
        {
            if (shown == price)
                building.StartUpgrade(price, instant);
            else
                ShowUpgrade(building);
        }
    }

    private void ShowWarehouse(WarehouseBuildingPopupRequest request)
    {
        _title.LocalizedString = Localization.Key("WAREHOUSE_PLACE");
        TimedButton.SetPrice(Currency.CashCurrency(0), _balance).SetUpperText(ToText(request.DurationSeconds))
            .Show(price => Place(price, request.DurationSeconds));
        if (request.DurationSeconds == 0)
            return;
        InstantButton.SetPrice(_buildingsManager.GetConstructionTimeSpeedupCost(request.BuildingProperties), _balance).SetUpperText(Instant)
            .Show(price => Place(price, seconds: 0));

        void Place(Currency price, int seconds) => Start(request.CreateBuilderRequest(price, seconds));
    }
}
