using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Tutorial;

/// <summary>Teaches how to upgrade a building, when the player's happiness is lower than their housing.</summary>
[Tutorial(TutorialType.UpgradeBuilding)]
public sealed class UpgradeBuildingTutorial(TutorialDependencies dependencies)
    : BuildingTutorial<LevelTutorialProperties, UpgradeBuildingTutorial.TutorialState, CommunityBuilding>(dependencies)
{
    private const string HasProvidedCurrenciesKey = "HasProvidedCurrencies";

    private bool _hasProvidedCurrencies = dependencies.Storage.Get(HasProvidedCurrenciesKey, false);

    public enum TutorialState
    {
        None = 0,
        WelcomeText = 1,
        HappinessText = 2,
        BuildOrUpgradeText = 3,
        OpenBuilding = 4,
        UpgradeBuilding = 5,
        RewardText = 6,
    }

    protected override bool HasMetSoftStartRequirements =>
        Game.XPLevel.LastRewardedLevel >= Properties.Level && Game.GameState.GlobalHappiness.Value < Game.GameState.GlobalHousing.Value;

    protected override bool CanInteractWithBuildings => CurrentState is TutorialState.OpenBuilding;

    public override void TextDismissed()
    {
        if (CurrentState is TutorialState.RewardText)
            Finish();
        else
            SetState(CurrentState is TutorialState.OpenBuilding ? CurrentState : CurrentState + 1);
    }

    protected override void OnBegun() => SetState(TutorialState.WelcomeText);

    protected override bool BuildingPredicate(CommunityBuilding building) =>
        building is { State: BuildingState.Normal, IsUpgrading: false, CanUpgrade: true };

    protected override void TakeBuilding(CommunityBuilding building)
    {
        building.StateChangedEvent += OnBuildingStateChanged;
        building.UpgradeStartedEvent += OnUpgradeStarted;
        building.UpgradeFinishedEvent += OnUpgradeFinished;
    }

    protected override void ReleaseBuilding(CommunityBuilding building)
    {
        building.StateChangedEvent -= OnBuildingStateChanged;
        building.UpgradeStartedEvent -= OnUpgradeStarted;
        building.UpgradeFinishedEvent -= OnUpgradeFinished;
    }

    protected override void OnPopupOpened(PopupRequest request)
    {
        if (CurrentState > TutorialState.OpenBuilding || request is not UpgradeBuildingPopupRequest { Building: { } building } || building != Building)
            return;
        if (!_hasProvidedCurrencies && !Game.Balance.CanAfford(building.TimedUpgradePrice))
        {
            _hasProvidedCurrencies = true;
            Game.Balance.EarnCurrencies(
                Game.Balance.MissingCurrency(building.TimedUpgradePrice), CurrenciesEarnedReason.TutorialGift, FlyingCurrenciesData.Default);
        }
        SetState(TutorialState.UpgradeBuilding);
    }

    protected override void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (IsRunning && request is UpgradeBuildingPopupRequest && CurrentState <= TutorialState.UpgradeBuilding)
            SetState(TutorialState.OpenBuilding);
    }

    protected override void Serialize(StorageDictionary storage)
    {
        base.Serialize(storage);
        storage.Set(HasProvidedCurrenciesKey, _hasProvidedCurrencies);
    }

    // Demolishing can take minutes, in which the building can't be upgraded.
    private void OnBuildingStateChanged(BuildingState state)
    {
        if (state is BuildingState.Demolishing)
            OnBuildingRemoved(Building!, Building!.IslandId);
    }

    private void OnUpgradeStarted(IBuilding building) => SetState(TutorialState.RewardText);

    private void OnUpgradeFinished(bool instant) => SetState(TutorialState.RewardText);
}
