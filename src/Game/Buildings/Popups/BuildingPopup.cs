using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>One building, whether it is offered, waits in the warehouse or stands on the island: its figures, and what can be done.</summary>
public sealed class BuildingPopup : Popup<BuildingPopupRequest>, IPopupTemplate
{
    private const float PictureWidth = 390, AroundContent = 80;
    private const int LinesBelowPicture = 3;

    private PopupManager _popupManager = null!;
    private IslandsManager _islandsManager = null!;
    private CurrencyConversionManager _conversionManager = null!;
    private HUDHint? _hint;

    public required BuildingImage BuildingImage { get; init; }

    public required BuildingPropertyLinesLayout PropertyLines { get; init; }

    public required BuildingPopupButtonsContent ButtonsContent { get; init; }

    public required BuildingPopupPurchaseButtonsContent PurchaseButtonsContent { get; init; }

    public required BuildingPopupCurrencyConversionsContent CurrencyConversionsContent { get; init; }

    public required BuildingPopupActiveCurrencyConversionContent ActiveCurrencyConversionContent { get; init; }

    /// <summary>Says that no road leads here.</summary>
    public required Component RoadRequiredNotice { get; init; }

    /// <summary>The picture, and what can always be done with a building.</summary>
    public required Component PictureColumn { get; init; }

    /// <summary>What there is to tell and to choose.</summary>
    public required Component DetailsColumn { get; init; }

    public override string AnalyticsScreenName => "building";

    /// <summary>The one that stands on the island, if any.</summary>
    public IBuilding? Building => Request?.Building;

    public static Popup Create()
    {
        var image = BuildingImage.Create(action: null, showsRarity: true, BuildingImageSign.Level, BuildingImageSign.Boosted);
        var lines = BuildingPropertyLinesLayout.Create();
        var buttons = BuildingPopupButtonsContent.Create();
        var purchase = BuildingPopupPurchaseButtonsContent.Create();
        var (conversions, conversion) =
            (BuildingPopupCurrencyConversionsContent.Create(), BuildingPopupActiveCurrencyConversionContent.Create());
        var draw = Build.Little("draw_road");
        var notice = Build.Row(Build.Tight, Build.Icon("noRoad", 44), Build.Body("building_needs_road").Wrapped().Grow(), draw);
        var picture = Build.Column(Build.Near, image.High(350).Grow(), buttons);
        var details = Build.Column(Build.Tight, lines, notice, Build.Spring(), purchase, conversion).Grow();
        var popup = new BuildingPopup
        {
            PictureColumn = picture,
            DetailsColumn = details,
            BuildingImage = image,
            PropertyLines = lines,
            ButtonsContent = buttons,
            PurchaseButtonsContent = purchase,
            CurrencyConversionsContent = conversions,
            ActiveCurrencyConversionContent = conversion,
            RoadRequiredNotice = notice,
        };
        draw.Clicked += popup.OnDrawRoadClicked;
        buttons.MoveButton.Clicked += popup.OnMoveClicked;
        buttons.WarehouseButton.Clicked += popup.OnWarehouseClicked;
        buttons.WarehouseButton.RefusedEvent += popup.ExplainFullWarehouse;
        buttons.DemolishButton.Clicked += popup.OnDemolishClicked;
        return popup.In(Build.Window(
            default,
            Tone.Blue,
            Build.Column(
                Build.Far,
                Build.Row(Build.Far, picture, details),
                conversions)));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        var game = stage.Game;
        (_popupManager, _islandsManager, _conversionManager) = (game.PopupManager, game.IslandsManager, game.CurrencyConversionManager);
        PropertyLines.Initialize(game.Sales);
        PurchaseButtonsContent.Initialize(game);
        CurrencyConversionsContent.Initialize(game.Balance);
        ActiveCurrencyConversionContent.Initialize(game.Balance);
    }

    /// <summary>For whoever knows that this one will stand sooner than others.</summary>
    public void OverrideCashBuildTime(double seconds) => PurchaseButtonsContent.OverrideCashBuildTime(seconds);

    protected override void OnPopupOpen(BuildingPopupRequest request)
    {
        var (properties, building) = (request.BuildingProperties, request.Building);
        Window!.Header.SetTitle(properties.LocalizedName);
        Window.Header.ApplyStyle(BuildingRarityStyleSettingsAssetCollection.GetAsset(properties).PopupHeaderStyle);
        BuildingImage.Initialize(properties, request.BuildingImageData);
        PropertyLines.Show(properties, building, request.BuildingObtainSource);
        RoadRequiredNotice.Object.IsActive = building is { HasRoad: false };
        ShowChoices();
        if (building == null)
            return;
        building.UpgradeStartedEvent += OnUpgradeStarted;
        building.UpgradeFinishedEvent += OnUpgradeFinished;
        if (building is not ICurrencyConversionBuilding converter)
            return;
        converter.CurrencyConversionStateChangedEvent += OnCurrencyConversionStateChanged;
        _conversionManager.CurrencyConversionsChangedEvent += ShowChoices;
    }

    protected override void OnPopupClosed()
    {
        Release();
        base.OnPopupClosed();
    }

    protected override void OnDestroyed()
    {
        Release();
        base.OnDestroyed();
    }

    /// <summary>What can be done now. A building that converts does nothing else.</summary>
    private void ShowChoices()
    {
        ButtonsContent.Show(Building);
        PurchaseButtonsContent.Hide();
        CurrencyConversionsContent.Hide();
        ActiveCurrencyConversionContent.Hide();
        var converter = Building as ICurrencyConversionBuilding;
        if (converter?.CurrencyConversionProcess is { } conversion)
        {
            ActiveCurrencyConversionContent.Show(conversion, ClosePopup);
        }
        else
        {
            if (Request is { AllowBuildingPurchase: true })
                PurchaseButtonsContent.Show(Request);
            if (converter is { HasRoad: true })
                CurrencyConversionsContent.Show(converter, _conversionManager.AvailableConversions);
        }
        Arrange(isSmall: converter == null && !RoadRequiredNotice.Object.IsActive && !PurchaseButtonsContent.HasPrice
            && PropertyLines.Lines.Count(line => line.Object.IsActive) <= LinesBelowPicture);
    }

    // A flower bed has little to tell. That finds room below its picture.
    private void Arrange(bool isSmall)
    {
        DetailsColumn.Object.IsActive = !isSmall;
        var (place, next) = isSmall
            ? (PictureColumn.Object, ButtonsContent.Object)
            : (DetailsColumn.Object, ActiveCurrencyConversionContent.Object);
        PurchaseButtonsContent.Object.SetParent(place);
        PurchaseButtonsContent.Object.SiblingIndex = next.SiblingIndex;
        PropertyLines.Object.SetParent(place);
        PropertyLines.Object.SiblingIndex = isSmall ? 1 : 0;
        PictureColumn.Wide(isSmall ? Build.Narrow - AroundContent : PictureWidth);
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

    private void OnDrawRoadClicked()
    {
        ClosePopup();
        (_islandsManager.CurrentIsland as IRoadBuilderIsland)?.RoadBuilder.StartProcess(RoadType.Road);
    }

    private void OnWarehouseClicked()
    {
        if (Building?.MoveToWarehouse() == true)
            ClosePopup();
    }

    private void ExplainFullWarehouse()
    {
        if (Building is { IsUpgrading: false, Movable: true } and not CommercialBuilding { IsConverting: true })
            HUDHint.Explain(ButtonsContent.WarehouseButton, Localization.Key("warehouse_full"), ref _hint);
    }

    private void OnDemolishClicked()
    {
        if (Building is not { } building)
            return;
        _popupManager.RequestInActiveSequence(new GenericPopupRequest("building_demolish_confirm")
            .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
            .SetTexts(building.BuildingProperties.LocalizedName, Localization.Key("destroy_building_confirm"), Localization.Key("demolish"))
            .SetLeftButton(Localization.Key("tear_down"), TearDown, ButtonStyleType.RectangleLarge_Red)
            .SetRightButton(Localization.Key("keep_it"), buttonStyleType: ButtonStyleType.RectangleLarge_Green)
            .SetIcon(building.BuildingProperties, new BuildingBuildingImageData(building), Resources.Pictures["icon-bin"]));

        void TearDown()
        {
            building.StartDemolishing(instant: false);
            ClosePopup();
        }
    }

    private void OnUpgradeStarted(IBuilding building) => ClosePopup();

    private void OnUpgradeFinished(bool instant) => ClosePopup();

    // The end of a conversion closes the popup.
    private void OnCurrencyConversionStateChanged(bool isActive)
    {
        if (isActive)
            ShowChoices();
    }

    private void Release()
    {
        PropertyLines.Hide();
        ActiveCurrencyConversionContent.Hide();
        if (Building is not { } building)
            return;
        building.UpgradeStartedEvent -= OnUpgradeStarted;
        building.UpgradeFinishedEvent -= OnUpgradeFinished;
        if (building is not ICurrencyConversionBuilding converter)
            return;
        converter.CurrencyConversionStateChangedEvent -= OnCurrencyConversionStateChanged;
        _conversionManager.CurrencyConversionsChangedEvent -= ShowChoices;
    }
}
