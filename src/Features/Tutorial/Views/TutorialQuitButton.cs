using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>Lets the player leave a tutorial, if he is sure.</summary>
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

    // What these show must be seen to its end.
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

    // Below the city's bars, or above a window, beside its red button.
    protected override void OnUpdate()
    {
        var shift = Vector2.Zero;
        if (_stage.PopupManagerView.TopPopup is { } popup)
        {
            shift = new Vector2(TextDirection.IsRightToLeft ? 80 : -80, 108);
            if (popup.Window?.CloseButton is { IsLive: true } cross)
                shift.X += GetWayFrom(cross.Object.Rect.GetWorldRect().Grow(Build.Tight), shift);
        }
        Transform.Shift = shift;
    }

    /// <summary>How far it has to move towards the middle, lest it hides something.</summary>
    private float GetWayFrom(Rect other, Vector2 shift)
    {
        var place = Object.Rect.GetWorldRect();
        place = new Rect(place.X + shift.X - Transform.Shift.X, place.Y + shift.Y - Transform.Shift.Y, place.Width, place.Height);
        return !place.Overlaps(other) ? 0 : TextDirection.IsRightToLeft ? other.Right - place.X : other.X - place.Right;
    }

    private void OnClicked()
    {
        // Whoever takes one coin after the other didn't mean what has just appeared there.
        if (IsConfirmPopupRequested || CollectClickFilter.IsOn)
            return;
        PopupManager.RequestInActiveSequence(new GenericPopupRequest(QuestionName)
            .SetTexts(Localization.Key("quit_tutorial"), Localization.Key("tutorial_quit_confirm"))
            .SetLeftOkButton(_stage.Game.Get<TutorialManager>().QuitTutorial)
            .SetRightCancelButton());
    }
}
