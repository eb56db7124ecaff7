using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Lets the player select what to draw, and apply or cancel it. The popup stays open as long as the drawing lasts.</summary>
public sealed class RoadSelectionPopup : Popup<RoadSelectionPopupRequest>
{
    private static readonly RoadType[] Types =
    [
        RoadType.None, RoadType.Road, RoadType.Path, RoadType.OneWayRoad, RoadType.River, RoadType.MuddyPath, RoadType.SnowyPath,
    ];

    private readonly InputFilters _inputFilters;
    private readonly PopupManager _popupManager;
    private readonly RoadSelectionButton[] _buttons;
    private readonly QVBText _hint = Build.Strong().White().Middle();
    private readonly PaddingBox _hintFrame;

    public RoadSelectionPopup(GameStage stage)
    {
        (_inputFilters, _popupManager) = (stage.Game.InputFilters, stage.Game.PopupManager);
        _buttons = [.. Types.Select(type => new RoadSelectionButton(type, stage.Game.RoadsManager))];
        var cancel = Build.RoundButton("close", Tone.Red);
        ApplyButtonTutorialMask.Clicked += OnConfirmRoadBuildClicked;
        cancel.Clicked += OnCloseClicked;
        _hintFrame = Build.Framed(Surfaces.Glass, _hint, new Insets(28, 8, 28, 8)).Centred();
        this.AtBottom(Build.Column(
            Build.Near,
            _hintFrame,
            Build.Row(
                Build.Near,
                cancel.Centred(),
                Build.Framed(Surfaces.Rail, Build.Row(Build.Tight, _buttons), new Insets(20, 12, 20, 12)).Centred(),
                ApplyButtonTutorialMask)));
    }

    public QVBButton ApplyButtonTutorialMask { get; } = Build.RoundButton("done", Tone.Green, 124);

    public override string AnalyticsScreenName => "road_building";

    public RoadSelectionButton? GetButton(RoadType roadType) => _buttons.First(button => button.RoadType == roadType);

    /// <summary>Hides the hint about drawing roads until the popup is opened again.</summary>
    public void HideHint() => _hintFrame.Object.IsActive = false;

    protected override void OnPopupOpen(RoadSelectionPopupRequest request)
    {
        _hintFrame.Object.IsActive = true;
        _hint.LocalizedString = Localization.Key(Application.Current.Events.IsTouched ? "draw_roads_touch_hint" : "draw_roads_hint");
        foreach (var button in _buttons)
            button.Initialize(request.RoadBuilderProcess);
    }

    protected override void OnHandleCloseClicked()
    {
        if (Request is not { RoadBuilderProcess: var process })
            return;
        if (!process.HasChanges)
        {
            GiveUp();
            return;
        }
        _popupManager.RequestInActiveSequence(new GenericPopupRequest("road_building_confirm")
            .SetTexts(Localization.Key("conflict_title"), Localization.Key("confirm_undo"))
            .SetLeftButton(Localization.Key("dialog_confirm"), GiveUp)
            .SetRightButton(Localization.Key("dialog_cancel")));

        void GiveUp()
        {
            process.Cancel();
            ClosePopup();
        }
    }

    protected override void OnPopupClosed()
    {
        foreach (var button in _buttons)
            button.Deinitialize();
        base.OnPopupClosed();
    }

    private void OnConfirmRoadBuildClicked()
    {
        if (!_inputFilters.IsInteractionAllowed<IRoadBuilderInputFilter>(static filter => filter.CanApplyChanges()))
            return;
        Request?.RoadBuilderProcess.ApplyRoads();
        ClosePopup();
    }
}
