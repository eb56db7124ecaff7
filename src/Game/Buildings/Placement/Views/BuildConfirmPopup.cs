using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Shows which building is being placed, with buttons to place, flip or cancel it. The popup stays open as long as the placement lasts.
/// </summary>
public sealed class BuildConfirmPopup : Popup<BuildConfirmPopupRequest>
{
    // Leaves room for the hand of the tutorial, which points to a button from below.
    private const float Height = 76;

    private const float ScrollSeconds = 0.6f;

    // The share of the window that the HUD leaves free.
    private const float FreeView = 0.85f;

    private readonly bool _isQuickBuildEnabled;
    private readonly BuildingsManager _buildingsManager;
    private readonly CraneManager _craneManager;
    private readonly Balance _balance;
    private readonly PopupManager _popupManager;
    private readonly TutorialIntermediary _tutorials;
    private readonly IslandsManagerView _islandsManagerView;

    private readonly QVBText _name = Build.Strong().White(), _count = Build.Strong().White(Tone.Gold);
    private readonly IconLabel _duration = Build.Chip("clock");
    private readonly CurrencyView _price = Build.Amount(Build.Icon("", 44), Build.Strong().White());

    // Says why the building can't or shouldn't stand at its present position.
    private readonly IconLabel _warning = Build.Chip("noRoad");

    // The name, construction time and price of the building.
    private readonly Component _info;

    private readonly CanvasGroup _group = new();
    private BuildingBuilder? _buildingBuilder;
    private Tweener? _shake;
    private HUDHint? _hint;

    public BuildConfirmPopup(GameStage stage)
    {
        (_isQuickBuildEnabled, _islandsManagerView) = (stage.Game.Properties.FeatureFlagProperties.QuickBuildEnabled, stage.IslandsManagerView);
        (_buildingsManager, _craneManager, _popupManager) = (stage.Game.BuildingsManager, stage.Game.CraneManager, stage.Game.PopupManager);
        (_tutorials, _balance) = (stage.Game.TutorialIntermediary, stage.Game.Balance);
        var cancel = Build.RoundButton("close", Tone.Red);
        cancel.Clicked += OnCloseClicked;
        FlipButton.Clicked += OnFlipClicked;
        PlaceButton.Clicked += OnPlaceClicked;
        RoadButton.Clicked += OnRoadClicked;
        ConfirmButton.Clicked += () => Confirm(wantsAnother: false);
        AnotherButton.Clicked += () => Confirm(wantsAnother: true);
        AnotherButton.With(Build.Tag("placing_another"), 0.5f, 1.08f);

        // Placed beside the other buttons, so that those don't move when this one appears. The invisible target behind it catches clicks
        // that come just after the button has disappeared; they would move the building there.
        var clickCatcher = Build.New("Gone").Add(new DPTarget()).Wide(100).High(100);
        var buttons = Build.Row(Build.Far, cancel.Centred(), ConfirmButton, FlipButton.Centred()).Centred()
            .With(clickCatcher, 1, 0.5f, right: 72).With(AnotherButton, 1, 0.5f, right: 72);
        _info = Build.Framed(
            Surfaces.Glass, Build.Row(Build.Near, _name, _count, _duration.Centred(), _price), new Insets(Build.Far, 6, Build.Far, 6)).Centred();
        var content = Build.Column(
            Build.Near,
            Build.Row(Build.Near, _warning.Centred(), PlaceButton, RoadButton).Centred(),
            _info,
            buttons);
        content.Object.Add(_group);
        this.AtBottom(content, Height);
    }

    /// <summary>Moves the preview to a suitable position. Shown while the building can't stand at the present one.</summary>
    public QVBButton PlaceButton { get; } = Build.SmallButton("placing_elsewhere");

    /// <summary>Lets the player build a road to this position first.</summary>
    public QVBButton RoadButton { get; } = Build.SmallButton("draw_road");

    public QVBButton ConfirmButton { get; } = Build.RoundButton("done", Tone.Green, 124);

    /// <summary>Builds the building and continues with another copy.</summary>
    public QVBButton AnotherButton { get; } = Build.RoundButton("done", Tone.Green);

    public QVBButton FlipButton { get; } = Build.RoundButton("refresh");

    public override string AnalyticsScreenName => "build_confirm";

    // Cancels the placement, like the red button.
    public override void OnBackButtonPressed() => OnCloseClicked();

    /// <inheritdoc cref="BuildingPopup.OverrideCashBuildTime"/>
    public void OverrideCashBuildTime(double seconds)
    {
        if (_buildingBuilder?.CurrentRequest is { IsInstantBuild: false })
            ShowDuration(seconds);
    }

    protected override void OnPopupOpen(BuildConfirmPopupRequest request)
    {
        var builder = _buildingBuilder = request.BuildingBuilder;
        Listen(OnStartBuilding, on => builder.StartBuildingEvent += on, on => builder.StartBuildingEvent -= on);
        Listen(OnFinishBuilding, on => builder.FinishBuildingEvent += on, on => builder.FinishBuildingEvent -= on);
        Listen<Action<BuildingPreview>>(_ => ClosePopup(), on => builder.StopBuildingEvent += on, on => builder.StopBuildingEvent -= on);
        if (request.BuildingBuilderRequest is MoveBuildingBuilderRequest move)
            builder.StartMoving(move, request.MoveCameraToTarget);
        else
            builder.StartBuilding(request.BuildingBuilderRequest, GetSight(), request.MoveCameraToTarget);
        UpdateInfo(request.BuildingBuilderRequest);
    }

    // While the player drags the building, the buttons must not come between it and the pointer.
    protected override void OnUpdate()
    {
        base.OnUpdate();
        _group.BlocksPointers = !IsBuildingHeld();
    }

    protected override void OnHandleCloseClicked()
    {
        _buildingBuilder?.CancelProcess();
        base.OnHandleCloseClicked();
    }

    protected override void OnPopupClosed()
    {
        base.OnPopupClosed();
        Release();
    }

    protected override void OnDestroyed()
    {
        Release();
        base.OnDestroyed();
    }

    private static bool IsBuildingHeld()
    {
        var pointers = Application.Current.Events.Pointers;
        for (var index = 0; index < pointers.Count; index++)
        {
            if (pointers[index].Pressed?.GetInParents<BuildingPreviewView>() != null)
                return true;
        }
        return false;
    }

    private GridViewport GetSight() => _islandsManagerView.CurrentIslandView is { IsometricGridView: var grid, CameraOperatorView: var camera }
        ? new GridViewport(grid.WorldPositionToGridIndex(camera.CameraPosition), camera.Zoom * FreeView * new Vector2(camera.CameraToOperate.Aspect, 1))
        : new GridViewport(GridIndex.Invalid);

    private void UpdateInfo(BuildingBuilderRequest request)
    {
        _name.LocalizedString = request.BuildingProperties.LocalizedName;
        FlipButton.IsInteractable = request.BuildingProperties.CanMirror;
        var isMoving = request is MoveBuildingBuilderRequest;
        _duration.Object.IsActive = !isMoving;
        ShowDuration(request.DurationSeconds);
        UpdateAmountRemaining();

        // Set only here, so that the button stays while the player places several copies. It is disabled if no more are available.
        AnotherButton.Object.IsActive = CanHaveAnother();
    }

    // The price can rise with each copy, and change from cash to gold.
    private void ShowPrice(Currency price)
    {
        _price.Object.IsActive = price is { IsValid: true, Value: > 0 };
        if (_price.Object.IsActive)
            _price.Initialize(price);
        ConfirmButton.IsCostly = AnotherButton.IsCostly = price.IsMatchingName(CurrencyType.Gold);
    }

    private bool CanHaveAnother() => _isQuickBuildEnabled
        && _buildingBuilder?.CurrentRequest is ShopBuildingBuilderRequest { BuildingProperties: var building } request
        && !building.BuildingType.IsDecoration()
        && _buildingsManager.CanBuyTwo(building, request.Price)
        && (request.IsInstantBuild || _craneManager.AvailableCraneCount >= 2 * building.ConstructionCranes);

    private void ShowDuration(double seconds) => _duration.Words!.LocalizedString = seconds == 0
        ? Localization.Key("instant")
        : Localization.TimeSpan(TimeSpan.FromSeconds(seconds), hideSecondPartWhenZero: true);

    private void UpdateAmountRemaining()
    {
        var amount = _isQuickBuildEnabled ? _buildingBuilder?.CurrentRequest?.AmountRemaining : null;
        _count.Object.IsActive = amount != null;
        _count.LocalizedString = amount is { } count
            ? Localization.Format("({0})", Localization.Integer(count, NumberFormatting.XTimes))
            : null;
    }

    private void Confirm(bool wantsAnother)
    {
        AudioManager.PlayClip(Clip.Click);
        _buildingBuilder?.FinishProcess(building =>
        {
            if (building != null || !IsLive || _buildingBuilder?.CurrentRequest is not { Price: var price })
                return;
            ShowPrice(price);
            (_shake ??= ConfirmButton.Shake()).PlayFromStart();
            if (CurrencySpriteAssetCollection.GetSource(price, _balance) is { } missingKeys)
                HUDHint.Explain(ConfirmButton, missingKeys, ref _hint);
        }, wantsAnother);
    }

    private void OnFlipClicked()
    {
        AudioManager.PlayClip(Clip.Click);
        _buildingBuilder?.FlipPreviewBuilding();
    }

    private void OnPlaceClicked()
    {
        if (_islandsManagerView.CurrentIslandView is not { } island || _buildingBuilder?.MoveToFreePosition(GetSight().HalfView) is not { } preview)
            return;
        var place = island.IsometricGridView.GridPointToWorldPosition(preview.Area.Center);
        island.CameraOperatorView.ScrollTo(null, place, ScrollSeconds, stopQueuedAnimations: true);
        if (preview.CanPlace || island.Island is not TownIsland town || _buildingBuilder.CurrentRequest is not { } building)
            return;
        OnCloseClicked();
        PlacementAlternatives.Offer(_popupManager, _islandsManagerView.IslandsManager, town, building, preview.Area.Index);
    }

    // The placement continues when the road is built.
    private void OnRoadClicked()
    {
        if (_buildingBuilder is not { CurrentPreview.Area: var place, CurrentRequest: { } building }
            || _islandsManagerView.IslandsManager is not { CurrentIsland: Island island } islands)
            return;
        OnCloseClicked();
        islands.PendingPlacement.ContinueAfterBuildingRoad(building, island, place);
    }

    // The next building of a row waits under the same buttons. The second half of a double click must not buy it.
    private void OnFinishBuilding(IBuilding building)
    {
        ConfirmButton.IgnoreDoubleClick();
        AnotherButton.IgnoreDoubleClick();
        UpdateAmountRemaining();
    }

    // Each further copy has a new preview.
    private void OnStartBuilding(BuildingPreview preview, bool moveCameraToTarget)
    {
        ShowPrice(_buildingBuilder!.CurrentRequest!.Price);
        preview.MovedEvent += ShowWarning;
        ShowWarning(preview);

        // The initial position is the best one. If it isn't free, the island has no space for the building.
        if (preview is { CanPlace: false, OriginalBuilding: null })
            _warning.Words!.LocalizedString = Localization.Key("placing_no_room");
    }

    private void ShowWarning(IGridObject gridObject)
    {
        var preview = (BuildingPreview)gridObject;
        var problem = preview.PlacementProblem;
        ConfirmButton.IsInteractable = preview.CanPlace;
        AnotherButton.IsInteractable = preview.CanPlace && CanHaveAnother();
        _warning.Object.IsActive = problem != null;
        PlaceButton.Object.IsActive = !preview.CanPlace;

        // Shown instead of the warning, because two lines would cover the foot of the building.
        _info.Object.IsActive = preview.CanPlace;
        RoadButton.Object.IsActive = problem != null && preview is { CanPlace: true, OriginalBuilding: null } && _tutorials.InitialTutorialFinished
            && _islandsManagerView.IslandsManager.CurrentIsland is Island;
        if (problem == null)
            return;
        var (here, needed) = preview.MismatchedSurfaces;
        _warning.Words!.LocalizedString = Localization.Format(Localization.Key(problem),
            SurfaceTypeStyleSettingsAssetCollection.GetAsset(needed).LocalizedName, SurfaceTypeStyleSettingsAssetCollection.GetAsset(here).LocalizedName);
        _warning.Picture!.Sprite = Resources.Pictures[preview.CanPlace ? "icon-noRoad" : "icon-warning"];
    }

    private void Release()
    {
        var builder = _buildingBuilder;
        _buildingBuilder = null;
        builder?.CancelProcess();
    }
}
