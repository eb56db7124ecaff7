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

    private readonly bool _isQuickBuildEnabled;
    private readonly Balance _balance;
    private readonly IslandsManagerView _islandsManagerView;

    private readonly QVBText _name = Build.Strong().White(), _count = Build.Strong().White(Tone.Gold);
    private readonly IconLabel _duration = Build.Chip("clock");
    private readonly CurrencyView _price = Build.Amount(Build.Icon("", 44), Build.Strong().White());

    private readonly CanvasGroup _group = new();
    private BuildingBuilder? _buildingBuilder;
    private Tweener? _shake;
    private HUDHint? _hint;

    public BuildConfirmPopup(GameStage stage)
    {
        (_isQuickBuildEnabled, _islandsManagerView) = (stage.Game.Properties.FeatureFlagProperties.QuickBuildEnabled, stage.IslandsManagerView);
        _balance = stage.Game.Balance;
        var cancel = Build.RoundButton("close", Tone.Red);
        cancel.Clicked += OnCloseClicked;
        FlipButton.Clicked += OnFlipClicked;
        ConfirmButton.Clicked += OnConfirmClicked;
        ConfirmButton.RefusedEvent += ExplainPosition;
        var info = Build.Framed(
            Surfaces.Glass, Build.Row(Build.Near, _name, _count, _duration.Centred(), _price), new Insets(Build.Far, 6, Build.Far, 6));
        var content = Build.Column(
            Build.Near, info.Centred(), Build.Row(Build.Far, cancel.Centred(), ConfirmButton, FlipButton.Centred()).Centred());
        content.Object.Add(_group);
        this.AtBottom(content, Height);
    }

    public QVBButton ConfirmButton { get; } = Build.RoundButton("done", Tone.Green, 124);

    public QVBButton FlipButton { get; } = Build.RoundButton("refresh");

    public override string AnalyticsScreenName => "build_confirm";

    // Cancels the placement, like the red button.
    public override void OnBackButtonPressed() => OnCloseClicked();

    /// <inheritdoc cref="BuildingPopup.OverrideCashBuildTime"/>
    public void OverrideCashBuildTime(double seconds)
    {
        if (_buildingBuilder?.CurrentRequest is { IsInstantBuild: false })
            _duration.Words!.LocalizedString = Localization.ShortTimeSpan(TimeSpan.FromSeconds(seconds));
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
            builder.StartBuilding(request.BuildingBuilderRequest, FindMiddle(), request.MoveCameraToTarget);
        UpdateInfo(request.BuildingBuilderRequest);
    }

    // While the player drags the building, the buttons must not come between it and the pointer.
    protected override void OnUpdate()
    {
        base.OnUpdate();
        _group.BlocksPointers = !IsBuildingHeld();
        if (_buildingBuilder?.CurrentPreview is { } preview)
            ConfirmButton.IsInteractable = preview.CanPlace;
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

    /// <summary>Returns the tile in the middle of the screen.</summary>
    private GridIndex FindMiddle() => _islandsManagerView.CurrentIslandView is { IsometricGridView: var grid, CameraOperatorView: var camera }
        ? grid.WorldPositionToGridIndex(camera.CameraPosition)
        : GridIndex.Invalid;

    private void UpdateInfo(BuildingBuilderRequest request)
    {
        FlipButton.IsInteractable = request.BuildingProperties.CanMirror;
        _duration.Object.IsActive = request is not MoveBuildingBuilderRequest;
        ShowDuration(request.DurationSeconds);
        UpdateAmountRemaining();
    }

    private void ShowPrice(Currency price)
    {
        _price.Object.IsActive = price is { IsValid: true, Value: > 0 };
        if (_price.Object.IsActive)
            _price.Initialize(price);
        ConfirmButton.IsCostly = _price.Object.IsActive;
    }

    private void ShowDuration(double seconds) => _duration.Words!.LocalizedString = seconds == 0
        ? Localization.Key("instant")
        : Localization.TimeSpan(TimeSpan.FromSeconds(seconds), hideSecondPartWhenZero: true);

    private void UpdateAmountRemaining()
    {
        var amount = _isQuickBuildEnabled ? _buildingBuilder?.AmountRemaining : null;
        _count.Object.IsActive = amount != null;
        _count.LocalizedString = amount is { } count
            ? Localization.Format("({0})", Localization.Integer(count, NumberFormatting.XTimes))
            : null;
    }

    private void OnConfirmClicked()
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
        });
    }

    private void OnFlipClicked()
    {
        AudioManager.PlayClip(Clip.Click);
        _buildingBuilder?.FlipPreviewBuilding();
    }

    private void OnFinishBuilding(IBuilding building) => UpdateAmountRemaining();

    private void OnStartBuilding(BuildingPreview preview, bool moveCameraToTarget)
    {
        var request = _buildingBuilder!.CurrentRequest!;
        ShowPrice(request.Price);

        // After a decoration, the placement continues with another copy, which the player may not expect.
        var name = request.BuildingProperties.LocalizedName;
        _name.LocalizedString = request == Request!.BuildingBuilderRequest ? name : Localization.Format(Localization.Key("placing_another"), name);
    }

    private void ExplainPosition()
    {
        if (_buildingBuilder?.CurrentPreview is not { CanPlace: false } preview)
            return;
        var reason = Localization.Format(
            Localization.Key(preview.PlacementProblem), SurfaceTypeStyleSettingsAssetCollection.GetAsset(preview.NeededSurface).LocalizedName,
            SurfaceTypeStyleSettingsAssetCollection.GetAsset(preview.WrongSurface).LocalizedName);
        HUDHint.Explain(ConfirmButton, reason, ref _hint);
    }

    private void Release()
    {
        var builder = _buildingBuilder;
        _buildingBuilder = null;
        builder?.CancelProcess();
    }
}
