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

        // Below the city's bars, or above a window, beside its red button.
        var aside = Reading.IsRightToLeft ? -1 : 1;
        Transform.Shift = PopupManager.IsShowingPopup ? new Vector2(-80 * aside, 108) : Vector2.Zero;
    }

    public void Hide() => Object.IsActive = false;

    private void OnClicked()
    {
        // Whoever takes one coin after the other didn't mean what has just appeared there.
        if (IsConfirmPopupRequested || TakingRush.IsOn)
            return;
        PopupManager.RequestInActiveSequence(new GenericPopupRequest(QuestionName)
            .SetTexts(Localization.Key("quit_tutorial"), Localization.Key("tutorial_quit_confirm"))
            .SetLeftOkButton(_stage.Game.Get<TutorialManager>().QuitTutorial)
            .SetRightCancelButton());
    }
}
