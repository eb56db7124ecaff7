using Harborside.Game.Buildings;
using static Harborside.Game.Tutorial.CurrencyConversionTutorial;

namespace Harborside.Game.Tutorial;

public sealed class CurrencyConversionTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<CurrencyConversionTutorial, TutorialState>(dependencies)
{
    protected override AdvisorPositionType GetAdvisorPositionForState(TutorialState state) =>
        state is TutorialState.ShowButtons ? AdvisorPositionType.BottomRight : AdvisorPositionType.Right;

    protected override bool CanShowState(TutorialState state) =>
        CanShowOnIsland && (state is TutorialState.ShowButtons ? TopPopup is BuildingPopup { Building: CommercialBuilding } : TopPopup == null);

    protected override void ShowState(TutorialState state)
    {
        switch (state)
        {
            case TutorialState.IntroText:
                Tell("tutorial_currency_conversion_unlocked");
                break;
            case TutorialState.OpenBuilding:
                PointToGridObject(Tutorial.Building);
                Ask("tutorial_currency_conversion_click_building");
                break;
            case TutorialState.ShowButtons when TopPopup is BuildingPopup popup:
                var offers = popup.CurrencyConversionsContent.CurrencyConversionsTutorialMask;
                Frame(offers, canClickInside: true);
                Explain("tutorial_currency_conversion_popup_explanation", about: offers);
                break;
        }
    }
}
