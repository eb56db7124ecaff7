using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Tutorial;

/// <summary>Explains that commercial buildings can convert one currency into another.</summary>
[Tutorial(TutorialType.CurrencyConversion)]
public sealed class CurrencyConversionTutorial(TutorialDependencies dependencies)
    : BuildingTutorial<TutorialProperties, CurrencyConversionTutorial.TutorialState, CommercialBuilding>(dependencies)
{
    public enum TutorialState
    {
        None = 0,
        OnTodaysNews = 1,
        IntroText = 2,
        OpenBuilding = 3,
        ShowButtons = 4,
    }

    protected override bool HasMetSoftStartRequirements => Game.CurrencyConversionManager is { FeatureEnabled: true, Unlocked: true };

    protected override bool CanInteractWithBuildings => CurrentState is TutorialState.OpenBuilding;

    public override void TextDismissed()
    {
        if (CurrentState is TutorialState.ShowButtons)
            Finish();
        else
            SetState(TutorialState.OpenBuilding);
    }

    protected override void OnBegun() => SetState(TutorialState.IntroText);

    protected override bool BuildingPredicate(CommercialBuilding building) => building.CanConvert;

    protected override void TakeBuilding(CommercialBuilding building) => building.CurrencyConversionStateChangedEvent += OnConversionChanged;

    protected override void ReleaseBuilding(CommercialBuilding building) => building.CurrencyConversionStateChangedEvent -= OnConversionChanged;

    protected override void OnPopupOpened(PopupRequest request)
    {
        if (IsBuildingPopup(request))
            SetState(TutorialState.ShowButtons);
    }

    protected override void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (IsBuildingPopup(request) && CurrentState is TutorialState.ShowButtons)
            Finish();
    }

    // The popup stays open, but shows the conversion in place of the buttons that the tutorial explains.
    private void OnConversionChanged(bool isConverting) => Finish();

    private static bool IsBuildingPopup(PopupRequest request) => request is UpgradeBuildingPopupRequest { Building: CommercialBuilding };
}
