using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Lets the player choose what to draw, and lay it or give it up. It lasts as long as the drawing.</summary>
public sealed class RoadSelectionPopup : Popup<RoadSelectionPopupRequest>, IPopupTemplate
{
    private static readonly RoadType[] Types =
    [
        RoadType.None, RoadType.Road, RoadType.Path, RoadType.OneWayRoad, RoadType.River, RoadType.MuddyPath, RoadType.SnowyPath,
    ];

    private RoadsManager _roadsManager = null!;
    private InputFilters _inputFilters = null!;
    private PopupManager _popupManager = null!;

    public required IReadOnlyList<RoadSelectionButton> Buttons { get; init; }

    public required QVBButton ApplyButton { get; init; }

    public override string AnalyticsScreenName => "road_building";

    /// <summary>False while a tutorial keeps the player at it.</summary>
    private bool CanPlayerClosePopup =>
        _inputFilters.IsInteractionAllowed<IRoadBuilderInputFilter>(static filter => filter.CanApplyChanges());

    public static Popup Create()
    {
        RoadSelectionButton[] buttons = [.. Types.Select(RoadSelectionButton.Create)];
        var (apply, cancel) = (Build.Round("done", Tone.Green, 124), Build.Round("close", Tone.Red));
        var popup = new RoadSelectionPopup { Buttons = buttons, ApplyButton = apply };
        apply.Clicked += popup.OnConfirmRoadBuildClicked;
        cancel.Clicked += popup.OnCloseClicked;
        return popup.AtFoot(Build.Column(
            Build.Near,
            Build.Framed(Surfaces.Glass, Build.Strong("draw_roads_hint").White().Middle(), new Insets(28, 8, 28, 8)).Centred(),
            Build.Row(
                Build.Near,
                cancel.Centred(),
                Build.Framed(Surfaces.Rail, Build.Row(Build.Tight, buttons), new Insets(20, 12, 20, 12)).Centred(),
                apply)));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_roadsManager, _popupManager) = (stage.Game.RoadsManager, stage.Game.PopupManager);
        _inputFilters = stage.Game.InputFilters;
    }

    public RoadSelectionButton? GetButton(RoadType roadType) => Buttons.First(button => button.RoadType == roadType);

    protected override void OnPopupOpen(RoadSelectionPopupRequest request)
    {
        foreach (var button in Buttons)
            button.Initialize(_roadsManager, request.RoadBuilderProcess);
    }

    protected override void OnHandleCloseClicked()
    {
        if (!CanPlayerClosePopup || Request is not { RoadBuilderProcess: var process })
            return;
        if (!process.HasChanges)
        {
            GiveUp();
            return;
        }
        _popupManager.RequestInActiveSequence(new GenericPopupRequest("road_building_confirm")
            .SetTexts(Localization.Key("conflict_title"), Localization.Key("confirm_undo"))
            .SetLeftButton(Localization.Key("dialog_confirm"), GiveUp, ButtonStyleType.RectangleLarge_Red)
            .SetRightButton(Localization.Key("dialog_cancel"), buttonStyleType: ButtonStyleType.RectangleLarge_Green));

        void GiveUp()
        {
            process.Cancel();
            ClosePopup();
        }
    }

    protected override void OnPopupClosed()
    {
        foreach (var button in Buttons)
            button.Deinitialize();
        if (Request is { RoadBuilderProcess: { IsFinished: false } process })
            process.Cancel();
        base.OnPopupClosed();
    }

    private void OnConfirmRoadBuildClicked()
    {
        if (!CanPlayerClosePopup)
            return;
        Request?.RoadBuilderProcess.ApplyRoads();
        ClosePopup();
    }
}
