using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Tells what is being placed, and lets the player put it down, turn it round or give up. It lasts as long as the placing.</summary>
public sealed class BuildConfirmPopup : Popup<BuildConfirmPopupRequest>, IPopupTemplate
{
    // Room for a hand that points to a button from below.
    private const float Height = 76;

    private const float ScrollSeconds = 0.6f;

    private FeatureFlagProperties _featureFlagProperties = null!;
    private IslandsManagerView _islandsManagerView = null!;
    private BuildingBuilder? _buildingBuilder;
    private Tweener? _refusal;

    public required QVBText BuildingName { get; init; }

    /// <summary>How many are still to be placed.</summary>
    public required QVBText Count { get; init; }

    public required Sign Duration { get; init; }

    public required CurrencyView Price { get; init; }

    /// <summary>What speaks against the place where the building is now.</summary>
    public required Sign Objection { get; init; }

    /// <summary>Leads to where it could stand, while it can't stand here.</summary>
    public required QVBButton PlaceButton { get; init; }

    public required QVBButton ConfirmButton { get; init; }

    public required QVBButton FlipButton { get; init; }

    public override string AnalyticsScreenName => "build_confirm";

    public static Popup Create()
    {
        var (name, count) = (Build.Strong().White(), Build.Strong().White(Tone.Gold));
        var duration = Build.Chip("clock");
        var price = Build.Amount(Build.Icon("", 44), Build.Strong().White());
        var (objection, place) = (Build.Chip("noRoad"), Build.Little("placing_elsewhere"));
        var flip = Build.Round("refresh");
        var (confirm, cancel) = (Build.Round("done", Tone.Green, 124), Build.Round("close", Tone.Red));
        var popup = new BuildConfirmPopup
        {
            BuildingName = name,
            Count = count,
            Duration = duration,
            Price = price,
            Objection = objection,
            PlaceButton = place,
            ConfirmButton = confirm,
            FlipButton = flip,
        };
        cancel.Clicked += popup.OnCloseClicked;
        flip.Clicked += popup.OnFlipClicked;
        place.Clicked += popup.OnPlaceClicked;
        confirm.Clicked += popup.OnConfirmClicked;
        return popup.AtFoot(Build.Column(
            Build.Near,
            Build.Row(Build.Near, objection.Centred(), place).Centred(),
            Build.Framed(
                Surfaces.Glass,
                Build.Row(Build.Near, name, count, duration.Centred(), price),
                new Insets(Build.Far, 6, Build.Far, 6)).Centred(),
            Build.Row(Build.Far, cancel.Centred(), confirm, flip.Centred()).Centred()), Height);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _featureFlagProperties = stage.Game.Properties.FeatureFlagProperties;
        _islandsManagerView = stage.IslandsManagerView;
    }

    // The same as its red button.
    public override void OnBackButtonPressed() => OnCloseClicked();

    /// <inheritdoc cref="BuildingPopup.OverrideCashBuildTime"/>
    public void OverrideCashBuildTime(double seconds)
    {
        if (Request is { BuildingBuilderRequest.IsInstantBuild: false })
            ShowDuration(seconds);
    }

    protected override void OnPopupOpen(BuildConfirmPopupRequest request)
    {
        _buildingBuilder = request.BuildingBuilder;
        _buildingBuilder.StartBuildingEvent += OnStartBuilding;
        _buildingBuilder.FinishBuildingEvent += OnFinishBuilding;
        _buildingBuilder.StopBuildingEvent += OnStopBuilding;
        if (request.BuildingBuilderRequest is MoveBuildingBuilderRequest move)
            _buildingBuilder.StartMoving(move, request.MoveCameraToTarget);
        else
            _buildingBuilder.StartBuilding(
                request.BuildingBuilderRequest, _buildingBuilder.FindSpot(request.BuildingBuilderRequest.BuildingProperties, GetMiddle()),
                request.MoveCameraToTarget);
        UpdateInfo(request.BuildingBuilderRequest);
    }

    protected override void OnHandleCloseClicked()
    {
        _buildingBuilder?.CancelProcess();
        base.OnHandleCloseClicked();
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

    private GridIndex GetMiddle() => _islandsManagerView.CurrentIslandView is { } island
        ? island.IsometricGridView.WorldPositionToGridIndex(island.CameraOperatorView.CameraPosition)
        : GridIndex.Invalid;

    private void UpdateInfo(BuildingBuilderRequest request)
    {
        BuildingName.LocalizedString = request.BuildingProperties.LocalizedName;
        FlipButton.IsInteractable = request.BuildingProperties.CanMirror;
        var isMoving = request is MoveBuildingBuilderRequest;
        Duration.Object.IsActive = !isMoving;
        ShowDuration(request.DurationSeconds);
        Price.Object.IsActive = !isMoving && request.Price is { IsValid: true, Value: > 0 };
        if (Price.Object.IsActive)
            Price.Initialize(request.Price);
        UpdateAmountRemaining();
    }

    private void ShowDuration(double seconds) => Duration.Words!.LocalizedString = seconds == 0
        ? Localization.Key("instant")
        : Localization.TimeSpan(TimeSpan.FromSeconds(seconds), hideSecondPartWhenZero: true);

    private void UpdateAmountRemaining()
    {
        var amount = _featureFlagProperties.QuickBuildEnabled ? _buildingBuilder?.AmountRemaining : null;
        Count.Object.IsActive = amount != null;
        Count.LocalizedString = amount is { } count
            ? Localization.Format("({0})", Localization.Integer(count, NumberFormatting.XTimes))
            : null;
    }

    private void OnConfirmClicked()
    {
        AudioManager.PlayClip(Clip.Click);
        _buildingBuilder?.FinishProcess(building =>
        {
            if (building == null && IsLive)
                (_refusal ??= ConfirmButton.Shake()).PlayFromStart();
        });
    }

    private void OnFlipClicked()
    {
        AudioManager.PlayClip(Clip.Click);
        _buildingBuilder?.FlipPreviewBuilding();
    }

    private void OnPlaceClicked()
    {
        if (_buildingBuilder?.MoveToOpenPlace() is { } place && _islandsManagerView.CurrentIslandView is { } island)
            island.CameraOperatorView.ScrollTo(null, island.IsometricGridView.GridPointToWorldPosition(place.Center), ScrollSeconds, stopQueuedAnimations: true);
    }

    private void OnFinishBuilding(IBuilding building) => UpdateAmountRemaining();

    // Each further copy has a preview of its own.
    private void OnStartBuilding(BuildingPreview preview, bool moveCameraToTarget)
    {
        preview.MovedEvent += ShowObjection;
        ShowObjection(preview);
    }

    private void ShowObjection(IGridObject gridObject)
    {
        var preview = (BuildingPreview)gridObject;
        var objection = preview.Objection;
        ConfirmButton.IsInteractable = preview.CanPlace;
        Objection.Object.IsActive = objection != null;
        PlaceButton.Object.IsActive = !preview.CanPlace;
        if (objection == null)
            return;
        var (here, needed) = preview.Ground;
        Objection.Words!.LocalizedString = Localization.Format(Localization.Key(objection),
            SurfaceTypeStyleSettingsAssetCollection.GetAsset(needed).LocalizedName, SurfaceTypeStyleSettingsAssetCollection.GetAsset(here).LocalizedName);
        Objection.Picture!.Sprite = Resources.Pictures[preview.CanPlace ? "icon-noRoad" : "icon-warning"];
    }

    private void OnStopBuilding(BuildingPreview preview) => ClosePopup();

    private void Release()
    {
        if (_buildingBuilder is not { } builder)
            return;
        _buildingBuilder = null;
        builder.StartBuildingEvent -= OnStartBuilding;
        builder.FinishBuildingEvent -= OnFinishBuilding;
        builder.StopBuildingEvent -= OnStopBuilding;
        builder.CancelProcess();
    }
}
