using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Shows the properties of one building and what the player can do with it. The building may be for sale, in the warehouse or on the
/// island.
/// </summary>
public sealed class BuildingPopup : Popup<BuildingPopupRequest>
{
    private const float PictureWidth = 390, PictureHeight = 350, LowPictureHeight = 300, AroundContent = 80;
    private const int LinesBelowPicture = 3;

    private readonly PopupManager _popupManager;
    private readonly IslandsManager _islandsManager;
    private readonly CurrencyConversionManager _conversionManager;
    private readonly ISales _sales;
    private readonly BuildingImage _image =
        BuildingImage.Create(
            action: null, showsRarity: false, BuildingImageSign.Surface, BuildingImageSign.Rare, BuildingImageSign.Boosted).Alone();
    private readonly BuildingPopupActiveCurrencyConversionContent _activeConversion;
    private readonly Component _roadRequiredNotice;

    // The left column has the picture and the buttons that every building has; the right one has the properties and prices.
    private readonly Component _pictureColumn, _detailsColumn;
    private HUDHint? _hint;

    public BuildingPopup(GameStage stage)
    {
        var game = stage.Game;
        _popupManager = game.PopupManager;
        _islandsManager = game.IslandsManager;
        _conversionManager = game.CurrencyConversionManager;
        _sales = game.Sales;
        PropertyLines = new BuildingPropertyLinesLayout(game.Sales);
        PurchaseButtonsContent = new BuildingPopupPurchaseButtonsContent(game);
        CurrencyConversionsContent = new BuildingPopupCurrencyConversionsContent(game.Balance);
        _activeConversion = new BuildingPopupActiveCurrencyConversionContent(game.Balance, _popupManager);
        ButtonsContent.MoveButton.Clicked += OnMoveClicked;
        ButtonsContent.WarehouseButton.Clicked += OnWarehouseClicked;
        ButtonsContent.WarehouseButton.RefusedEvent += ExplainFullWarehouse;
        ButtonsContent.DemolishButton.Clicked += OnDemolishClicked;

        _roadRequiredNotice = Build.Row(Build.Tight, Build.Icon("noRoad", 44), Build.Body("building_needs_road").Wrapped().Grow());
        _pictureColumn = Build.Column(Build.Near, _image.High(PictureHeight).Grow(), ButtonsContent);
        _detailsColumn = Build.Column(
            Build.Tight, PropertyLines, _roadRequiredNotice, Build.Spring(), PurchaseButtonsContent, _activeConversion).Grow();
        this.In(Build.PopupFrame(
            default, Tone.Blue, Build.Column(Build.Far, Build.Row(Build.Far, _pictureColumn, _detailsColumn), CurrencyConversionsContent)));
        EventHeader = new EventPopupHeader(Window!.Header);
    }

    /// <summary>Counts down to the end of the event that ends first, among those that concern the building.</summary>
    public EventPopupHeader EventHeader { get; }

    public BuildingPropertyLinesLayout PropertyLines { get; }

    public BuildingPopupButtonsContent ButtonsContent { get; } = new();

    public BuildingPopupPurchaseButtonsContent PurchaseButtonsContent { get; }

    public BuildingPopupCurrencyConversionsContent CurrencyConversionsContent { get; }

    public Component WarehouseButtonTutorialMask => ButtonsContent.WarehouseButton;

    public Component UpgradeButtonsTutorialMask => PurchaseButtonsContent.ButtonsTutorialMask;

    public override string AnalyticsScreenName => "building";

    /// <summary>The building if it is on the island, otherwise null.</summary>
    public IBuilding? Building => Request?.Building;

    /// <summary>Shows another construction time, for tutorials that shorten the construction.</summary>
    public void OverrideCashBuildTime(double seconds) => PurchaseButtonsContent.OverrideCashBuildTime(seconds);

    protected override void OnPopupOpen(BuildingPopupRequest request)
    {
        var (properties, building) = (request.BuildingProperties, request.Building);
        Window!.Header.SetTitle(properties.LocalizedName);
        Window.Header.SetSubtitle(BuildingRarityStyleSettingsAssetCollection.GetAsset(properties).LocalizedName);
        _roadRequiredNotice.Object.IsActive = building is { HasRoad: false };
        ShowBuilding(request);
        if (building == null)
            return;
        Listen<Action<IBuilding>>(_ => ClosePopup(), on => building.UpgradeStartedEvent += on, on => building.UpgradeStartedEvent -= on);
        Listen<Action<bool>>(_ => ClosePopup(), on => building.UpgradeFinishedEvent += on, on => building.UpgradeFinishedEvent -= on);
        if (building is not ICurrencyConversionBuilding converter)
            return;
        Listen(
            OnCurrencyConversionStateChanged,
            on => converter.CurrencyConversionStateChangedEvent += on, on => converter.CurrencyConversionStateChangedEvent -= on);
        Listen(
            ShowChoices,
            on => _conversionManager.CurrencyConversionsChangedEvent += on, on => _conversionManager.CurrencyConversionsChangedEvent -= on);
    }

    protected override void OnPopupClosed()
    {
        EventHeader.Hide();
        PropertyLines.Hide();
        _activeConversion.Hide();
        base.OnPopupClosed();
    }

    private void ShowBuilding(BuildingPopupRequest request)
    {
        _image.Initialize(request.BuildingProperties, request.BuildingImageData);

        // The name of the building is in the header.
        _image.Card.Name.LocalizedString =
            Localization.Format(Localization.Key("level_x"), Localization.Integer(request.BuildingImageData.Level));
        if (request.Building == null)
            _image.WarnAboutSurface(request.BuildingProperties, _islandsManager);
        PropertyLines.Show(request.BuildingProperties, request.Building, request.BuildingObtainSource);
        ShowEvent(request.BuildingProperties, request.Building, request.BuildingObtainSource);
        ShowChoices();
    }

    private void ShowEvent(IBuildingProperties properties, IBuilding? building, BuildingObtainSource source)
    {
        Func<IBuildingProperties, bool, IDiscountEvent?> find = building == null ? _sales.FindBuildingSale : _sales.FindUpgradeSale;
        var sale = building is { CanUpgrade: false } ? null : (find(properties, false) ?? find(properties, true))?.EndDateTime;
        var extra = _sales.FindExtraXPEnd(building, properties, source);
        EventHeader.Show(
            sale == null || extra < sale ? extra : sale, BuildingRarityStyleSettingsAssetCollection.GetAsset(properties).PopupHeaderStyleSettings);
    }

    /// <summary>Shows the possible actions. A building that converts currencies has no others meanwhile.</summary>
    private void ShowChoices()
    {
        ButtonsContent.Show(Building);
        PurchaseButtonsContent.Hide();
        CurrencyConversionsContent.Hide();
        _activeConversion.Hide();
        var converter = Building as ICurrencyConversionBuilding;
        if (converter?.CurrencyConversionProcess is { } conversion)
        {
            _activeConversion.Show(conversion, ClosePopup);
        }
        else
        {
            if (Request!.AllowBuildingPurchase)
                PurchaseButtonsContent.Show(Request);
            if (converter is { HasRoad: true })
                CurrencyConversionsContent.Show(converter, _conversionManager.AvailableConversions);
        }

        // During events there are two rows of conversions, which need the space.
        _image.High(CurrencyConversionsContent.Object.IsActive ? LowPictureHeight : PictureHeight);
        Arrange(isSmall: converter == null && !_roadRequiredNotice.Object.IsActive && !PurchaseButtonsContent.HasPrice
            && PropertyLines.Lines.Count(line => line.Object.IsActive) <= LinesBelowPicture);
    }

    // Buildings with few properties, such as flower beds, show them below their picture, in a smaller popup.
    private void Arrange(bool isSmall)
    {
        _detailsColumn.Object.IsActive = !isSmall;
        var (place, next) = isSmall
            ? (_pictureColumn.Object, ButtonsContent.Object)
            : (_detailsColumn.Object, _activeConversion.Object);
        PurchaseButtonsContent.Object.SetParent(place);
        PurchaseButtonsContent.Object.SiblingIndex = next.SiblingIndex;
        PropertyLines.Object.SetParent(place);
        PropertyLines.Object.SiblingIndex = isSmall ? 1 : 0;

        // In a low window the whole content scrolls, which needs some space for the scroll bar.
        _pictureColumn.Wide(isSmall ? Build.Narrow - AroundContent : PictureWidth).AtLeast(isSmall ? 0 : PictureWidth);
        Window!.Wide(isSmall ? Build.Narrow : Build.Medium);
    }

    private void OnMoveClicked()
    {
        if (Building is not { } building || _islandsManager.CurrentIsland is not IBuildingBuilderIsland island)
            return;
        _popupManager.RequestInActiveSequence(new BuildConfirmPopupRequest(
            island.BuildingBuilder, new MoveBuildingBuilderRequest(building), moveCameraToTarget: true));
        ClosePopup();
    }

    private void OnWarehouseClicked()
    {
        if (Building?.MoveToWarehouse() == true)
            ClosePopup();
    }

    private void ExplainFullWarehouse()
    {
        if (Building is { Movable: true } and not CommercialBuilding { IsConverting: true })
            HUDHint.Explain(ButtonsContent.WarehouseButton, Localization.Key("warehouse_full"), ref _hint);
    }

    private void OnDemolishClicked()
    {
        if (Building is not { } building)
            return;
        _popupManager.RequestInActiveSequence(new GenericPopupRequest("building_demolish_confirm")
            .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
            .SetTexts(building.BuildingProperties.LocalizedName, Localization.Key("destroy_building_confirm"), Localization.Key("demolish"))
            .SetLeftOkButton(TearDown)
            .SetRightCancelButton()
            .SetIcon(building, Resources.Pictures["icon-bin"]));

        void TearDown()
        {
            building.StartDemolishing(instant: false);
            ClosePopup();
        }
    }

    // The end of a conversion closes the popup.
    private void OnCurrencyConversionStateChanged(bool isActive)
    {
        if (isActive && Request is { } request)
            ShowBuilding(request);
    }
}
