using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>Teaches where presents can be converted, as soon as the player has enough of them.</summary>
[Tutorial(TutorialType.PresentsEventConversion)]
public sealed class PresentsEventConversionTutorial(TutorialDependencies dependencies)
    : BuildingTutorial<TutorialProperties, PresentsEventConversionTutorial.TutorialState, CommercialBuilding>(dependencies)
{
    public enum TutorialState
    {
        None = 0,
        IntroText = 1,
        OpenBuilding = 2,
        HighlightButton = 3,
        OutroText = 4,
    }

    protected override IGameplayEventManager Events => Game.PresentsEventManager;

    /// <summary>The first conversion that the player can afford.</summary>
    public CurrencyConversionProperties? CurrencyConversionProperties => Game.PresentsEventManager.CurrentEvent?.Properties
        .AllCurrencyConversionProperties.FirstOrDefault(conversion => Game.Balance.CanAfford(conversion.FromCurrency));

    public ILocalizedString GetTicketLocalization(bool isPlural) =>
        Game.PresentsEventManager.CurrentEvent?.GetTicketLocalization(isPlural) ?? LocalizationCache.Unknown;

    public ILocalizedString GetPresentLocalization(bool isPlural) =>
        Game.PresentsEventManager.CurrentEvent?.GetPresentLocalization(isPlural) ?? LocalizationCache.Unknown;

    // The player needs enough presents for a conversion.
    protected override bool HasMetSoftStartRequirements => CurrencyConversionProperties != null;

    protected override bool CanInteractWithBuildings => CurrentState is TutorialState.OpenBuilding;

    public override void TextDismissed()
    {
        if (CurrentState is TutorialState.OutroText)
            Finish();
        else
            SetState(CurrentState is TutorialState.HighlightButton ? TutorialState.OutroText : TutorialState.OpenBuilding);
    }

    protected override void OnBegun() => SetState(TutorialState.IntroText);

    protected override bool BuildingPredicate(CommercialBuilding building) => building.CanConvert;

    protected override void TakeBuilding(CommercialBuilding building) => building.CurrencyConversionStateChangedEvent += OnCurrencyConversionStarted;

    protected override void ReleaseBuilding(CommercialBuilding building) => building.CurrencyConversionStateChangedEvent -= OnCurrencyConversionStarted;

    protected override void OnPopupOpened(PopupRequest request)
    {
        if (request is UpgradeBuildingPopupRequest { Building: CommercialBuilding })
            SetState(TutorialState.HighlightButton);
    }

    protected override void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (IsRunning && request is UpgradeBuildingPopupRequest { Building: CommercialBuilding })
            SetState(CurrentState >= TutorialState.HighlightButton ? TutorialState.OutroText : TutorialState.OpenBuilding);
    }

    private void OnCurrencyConversionStarted(bool isConverting) => SetState(TutorialState.OutroText);
}

public sealed class PresentsEventConversionTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<PresentsEventConversionTutorial, PresentsEventConversionTutorial.TutorialState>(dependencies)
{
    protected override CharacterType Character => CharacterType.PresentsEvent;

    protected override AdvisorPositionType GetAdvisorPositionForState(PresentsEventConversionTutorial.TutorialState state) =>
        state is PresentsEventConversionTutorial.TutorialState.HighlightButton ? AdvisorPositionType.BottomRight : AdvisorPositionType.Right;

    protected override bool CanShowState(PresentsEventConversionTutorial.TutorialState state) => CanShowOnIsland
        && (state is PresentsEventConversionTutorial.TutorialState.HighlightButton
            ? TopPopup is BuildingPopup { Building: CommercialBuilding }
            : TopPopup == null);

    protected override void ShowState(PresentsEventConversionTutorial.TutorialState state)
    {
        var (tickets, presents) = (Tutorial.GetTicketLocalization(isPlural: true), Tutorial.GetPresentLocalization(isPlural: true));
        switch (state)
        {
            case PresentsEventConversionTutorial.TutorialState.IntroText:
                Tell(Format("tutorial_presents_event_conversion_intro", tickets, presents));
                break;
            case PresentsEventConversionTutorial.TutorialState.OpenBuilding:
                PointToGridObject(Tutorial.Building);
                Ask(Format("tutorial_presents_event_conversion_exchange", tickets, presents));
                break;
            case PresentsEventConversionTutorial.TutorialState.HighlightButton when TopPopup is BuildingPopup popup:
                if (popup.CurrencyConversionsContent.GetConversionButton(Tutorial.CurrencyConversionProperties) is { } button)
                    PointTo(button);
                Explain(
                    Format("tutorial_presents_event_conversion_convert_presents", tickets, presents), about: popup.CurrencyConversionsContent);
                break;
            case PresentsEventConversionTutorial.TutorialState.OutroText:
                Tell(Format("tutorial_presents_event_conversion_outro", WheelOfFortune.LocalizedName, presents));
                break;
        }
    }
}
