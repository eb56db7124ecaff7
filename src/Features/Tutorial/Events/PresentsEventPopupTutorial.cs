using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>Explains the popup of the presents event, as soon as the player has the first tickets.</summary>
[Tutorial(TutorialType.PresentsEventPopup)]
public sealed class PresentsEventPopupTutorial(TutorialDependencies dependencies)
    : EventPopupTutorial<PresentsEventPopupTutorial.TutorialState, PresentsEventPopupRequest>(dependencies, dependencies.Game.PresentsEventManager)
{
    public enum TutorialState
    {
        None = 0,
        OpenPopup = 1,
        CollectText = 2,
        TimerText = 3,
    }

    public ILocalizedString GetTicketLocalization(bool isPlural) =>
        Game.PresentsEventManager.CurrentEvent?.GetTicketLocalization(isPlural) ?? LocalizationCache.Unknown;

    protected override bool HasMetSoftStartRequirements => base.HasMetSoftStartRequirements && Game.Balance.GetValue(CurrencyType.Ticket) > 0;
}

public sealed class PresentsEventPopupTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<PresentsEventPopupTutorial, PresentsEventPopupTutorial.TutorialState>(dependencies)
{
    protected override CharacterType Character => CharacterType.PresentsEvent;

    protected override AdvisorPositionType GetAdvisorPositionForState(PresentsEventPopupTutorial.TutorialState state) =>
        state is PresentsEventPopupTutorial.TutorialState.OpenPopup ? AdvisorPositionType.Right : AdvisorPositionType.Left;

    protected override bool CanShowState(PresentsEventPopupTutorial.TutorialState state) => CanShowOnIsland
        && (state is PresentsEventPopupTutorial.TutorialState.OpenPopup ? TopPopup == null : TopPopup is PresentsEventPopup);

    protected override void ShowState(PresentsEventPopupTutorial.TutorialState state)
    {
        var tickets = Tutorial.GetTicketLocalization(isPlural: true);
        switch (state)
        {
            case PresentsEventPopupTutorial.TutorialState.OpenPopup:
                PointTo(Find<HUDPresentsEventButton>());
                Ask(Format("tutorial_presents_event_popup_intro", tickets));
                break;
            case PresentsEventPopupTutorial.TutorialState.CollectText when TopPopup is PresentsEventPopup popup:
                Frame(popup.RewardsTutorialMaskArea);
                Explain(Format("tutorial_presents_event_popup_collect", tickets));
                break;
            case PresentsEventPopupTutorial.TutorialState.TimerText when TopPopup is PresentsEventPopup popup:
                PointTo(popup.TimerView, canClickInside: false);
                Explain("tutorial_presents_event_popup_timer");
                break;
        }
    }
}
