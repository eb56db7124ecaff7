using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>
/// Lets the player skip a tutorial, after a confirmation. The button stands beside the advisor, below the speech balloon. In front of a popup
/// it is above that, where it hides nothing.
/// </summary>
public sealed class TutorialQuitButtons : Component
{
    private const string QuestionName = "tutorial_quit_confirm";

    private readonly GameStage _stage;
    private readonly TutorialQuitButton _abovePopup;
    private readonly TutorialQuitButton[] _buttons;

    public TutorialQuitButtons(GameStage stage)
    {
        _stage = stage;
        _abovePopup = new TutorialQuitButton(null, OnClicked);
        _buttons = [_abovePopup, .. Enum.GetValues<AdvisorPositionType>().Select(position => new TutorialQuitButton(position, OnClicked))];
        var screen = new SceneObject("Buttons", new UIRect()).Add(new SafeAreaRect { MaxAspect = SafeAreaRect.MaxHUDAspect });
        screen.Object.Add(this).Over(_abovePopup, 1, 0, -112, 4);
        foreach (var button in _buttons)
        {
            if (button.PositionType is { } position)
                this.Over(button, position is AdvisorPositionType.Left ? 0 : 1, 1, TutorialAdvisorView.GetInnerEdge(position), -Build.Far);
        }
    }

    private PopupManager PopupManager => _stage.Game.PopupManager;

    private bool IsConfirmPopupRequested =>
        PopupManager.IsPopupRequested<GenericPopupRequest>(static request => request.AnalyticsScreenName == QuestionName);

    // These popups can't be interrupted, so the buttons are hidden while one of them is on top.
    private bool CanShowOnPopup =>
        PopupManager.TopPopupRequest is not (RoadSelectionPopupRequest or ReceiveRewardPopupRequest or LevelUpPopupRequest
            or TreasureChestPopupRequest or DailyProgressPopupRequest or StarterPackPopupRequest)
        && !_stage.Model.GameQuitter.HasQuitGameRequest && !IsConfirmPopupRequested;

    /// <param name="positionType">The position of the advisor.</param>
    public void Show(ITutorial tutorial, AdvisorPositionType positionType)
    {
        var canShow = tutorial.CanQuit && CanShowOnPopup;
        AdvisorPositionType? wanted = _stage.PopupManagerView.TopPopup == null ? positionType : null;
        foreach (var button in _buttons)
            button.Object.IsActive = canShow && button.PositionType == wanted;
        OnUpdate();
    }

    public void Hide()
    {
        foreach (var button in _buttons)
            button.Object.IsActive = false;
    }

    // The button above a popup is beside its close button. Popups without one may have a button for photos there.
    protected override void OnUpdate()
    {
        if (!_abovePopup.Object.IsActive || _stage.PopupManagerView.TopPopup is not { } popup)
            return;
        Component? neighbour = popup.Window?.CloseButton is { IsLive: true } cross
            ? cross
            : popup.Object.GetInChildren<NativeSharingButton>().FirstOrDefault(static button => button.Object.IsActiveInScene);
        _abovePopup.Transform.Shift =
            neighbour == null ? Vector2.Zero : new Vector2(GetShiftAwayFrom(neighbour.Object.Rect.GetWorldRect().Grow(Build.Tight)), 0);
    }

    /// <summary>
    /// Returns how far the button must move so that it doesn't hide another component: outwards if there is room, because the title of the
    /// popup is on the other side.
    /// </summary>
    private float GetShiftAwayFrom(Rect other)
    {
        var (screen, place) = (Object.Rect.GetWorldRect(), _abovePopup.Object.Rect.GetWorldRect());
        place = new Rect(place.X - _abovePopup.Transform.Shift.X, place.Y, place.Width, place.Height);
        if (!place.Overlaps(other))
            return 0;
        var (toLeft, toRight) = (other.X - place.Right, other.Right - place.X);
        return TextDirection.IsRightToLeft
            ? place.X + toLeft >= screen.X ? toLeft : toRight
            : place.Right + toRight <= screen.Right ? toRight : toLeft;
    }

    private void OnClicked()
    {
        if (IsConfirmPopupRequested)
            return;
        PopupManager.RequestInActiveSequence(new GenericPopupRequest(QuestionName)
            .SetTexts(Localization.Key("quit_tutorial"), Localization.Key("tutorial_quit_confirm"))
            .SetLeftOkButton(_stage.Game.TutorialManager.QuitTutorial)
            .SetRightCancelButton());
    }
}
