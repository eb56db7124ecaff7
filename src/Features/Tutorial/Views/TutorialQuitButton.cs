using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>Lets the player skip a tutorial, after a confirmation.</summary>
public sealed class TutorialQuitButton : Component
{
    private const string QuestionName = "tutorial_quit_confirm";

    private readonly GameStage _stage;

    public TutorialQuitButton(GameStage stage)
    {
        _stage = stage;
        var button = Build.Button("tutorial_quit", Tone.Gray);
        button.Clicked += OnClicked;
        button.Object.Add(this);
    }

    private PopupManager PopupManager => _stage.Game.PopupManager;

    private bool IsConfirmPopupRequested =>
        PopupManager.IsPopupRequested<GenericPopupRequest>(static request => request.AnalyticsScreenName == QuestionName);

    // These popups can't be interrupted, so the button is hidden while one of them is on top.
    private bool CanShowOnPopup =>
        PopupManager.TopPopupRequest is not (RoadSelectionPopupRequest or ReceiveRewardPopupRequest or LevelUpPopupRequest
            or TreasureChestPopupRequest or DailyProgressPopupRequest or StarterPackPopupRequest)
        && !_stage.Model.GameQuitter.HasQuitGameRequest && !IsConfirmPopupRequested;

    public void Show(ITutorial tutorial)
    {
        Object.IsActive = tutorial.CanQuit && CanShowOnPopup;
        OnUpdate();
    }

    public void Hide() => Object.IsActive = false;

    // The button is below the bars of the HUD, or above a popup and beside its close button.
    protected override void OnUpdate()
    {
        var shift = Vector2.Zero;
        if (_stage.PopupManagerView.TopPopup is { } popup)
        {
            shift = new Vector2(TextDirection.IsRightToLeft ? 80 : -80, 108);
            if (popup.Window?.CloseButton is { IsLive: true } cross)
                shift.X += GetShiftAwayFrom(cross.Object.Rect.GetWorldRect().Grow(Build.Tight), shift);
        }
        Transform.Shift = shift;
    }

    /// <summary>Returns how far the button must move towards the middle of the screen so that it doesn't hide another component.</summary>
    private float GetShiftAwayFrom(Rect other, Vector2 shift)
    {
        var place = Object.Rect.GetWorldRect();
        place = new Rect(place.X + shift.X - Transform.Shift.X, place.Y + shift.Y - Transform.Shift.Y, place.Width, place.Height);
        return !place.Overlaps(other) ? 0 : TextDirection.IsRightToLeft ? other.Right - place.X : other.X - place.Right;
    }

    private void OnClicked()
    {
        if (IsConfirmPopupRequested)
            return;
        PopupManager.RequestInActiveSequence(new GenericPopupRequest(QuestionName)
            .SetTexts(Localization.Key("quit_tutorial"), Localization.Key("tutorial_quit_confirm"))
            .SetLeftOkButton(_stage.Game.Get<TutorialManager>().QuitTutorial)
            .SetRightCancelButton());
    }
}
