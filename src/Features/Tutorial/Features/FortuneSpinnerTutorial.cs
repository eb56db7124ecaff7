using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Explains the wheel of fortune, and pays for the first spins.</summary>
[Tutorial(TutorialType.FortuneSpinner)]
public sealed class FortuneSpinnerTutorial(TutorialDependencies dependencies)
    : Tutorial<LevelTutorialProperties, FortuneSpinnerTutorial.TutorialState, Island>(dependencies)
{
    private const string HasProvidedCurrenciesKey = "HasProvidedCurrencies";
    private const int FreeSpins = 3;

    private bool _hasProvidedCurrencies = dependencies.Storage.Get(HasProvidedCurrenciesKey, false);

    public enum TutorialState
    {
        None = 0,
        OpenPopup = 1,
        Explanation = 2,
        TimeToSpin = 3,
        ClosePopup = 4,
    }

    // The game was closed after the given spins.
    protected override bool HasNothingToTeach => _hasProvidedCurrencies && !Wheel.CanAffordNormalCost;

    protected override bool HasMetSoftStartRequirements => Game.XPLevel.LastRewardedLevel >= Properties.Level;

    private WheelOfFortune Wheel => Game.WheelOfFortune;

    public override void TextDismissed()
    {
        GiveFreeSpins();
        SetState(TutorialState.TimeToSpin);
    }

    protected override void OnBegun()
    {
        Wheel.SpinEvent += OnSpin;
        SetState(TutorialState.OpenPopup);
    }

    protected override void Deinitialize()
    {
        Wheel.SpinEvent -= OnSpin;
        base.Deinitialize();
    }

    protected override void OnPopupOpened(PopupRequest request)
    {
        if (request is WheelOfFortunePopupRequest)
            SetState(TutorialState.Explanation);
    }

    protected override void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (request is not WheelOfFortunePopupRequest)
            return;
        if (CurrentState is TutorialState.ClosePopup)
            Finish();
        else if (IsRunning)
            SetState(TutorialState.OpenPopup);
    }

    protected override void Serialize(StorageDictionary storage)
    {
        base.Serialize(storage);
        storage.Set(HasProvidedCurrenciesKey, _hasProvidedCurrencies);
    }

    private void GiveFreeSpins()
    {
        if (_hasProvidedCurrencies)
            return;
        _hasProvidedCurrencies = true;
        Game.Balance.EarnCurrencies(Wheel.NormalCost * FreeSpins, CurrenciesEarnedReason.TutorialGift, new FlyingCurrenciesData(null));
    }

    private void OnSpin(int index) => SetState(TutorialState.ClosePopup);
}

public sealed class FortuneSpinnerTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<FortuneSpinnerTutorial, FortuneSpinnerTutorial.TutorialState>(dependencies)
{
    protected override CharacterType Character => CharacterType.WheelOfFortune;

    protected override AdvisorPositionType GetAdvisorPositionForState(FortuneSpinnerTutorial.TutorialState state) => AdvisorPositionType.Left;

    protected override bool CanShowState(FortuneSpinnerTutorial.TutorialState state) => CanShowOnIsland
        && (state is FortuneSpinnerTutorial.TutorialState.OpenPopup ? TopPopup == null : TopPopup is WheelOfFortunePopup);

    // After the spin, the advisor only watches. That is the character of the popup, who stands behind the wheel again.
    protected override void ShowState(FortuneSpinnerTutorial.TutorialState state)
    {
        switch (state)
        {
            case FortuneSpinnerTutorial.TutorialState.OpenPopup:
                PointTo(Find<HUDWheelOfFortuneButton>());
                Ask(Format("tutorial.fortune_spinner.korv2_check_out", WheelOfFortune.LocalizedName));
                break;
            case FortuneSpinnerTutorial.TutorialState.Explanation:
                Tell(Format("tutorial.fortune_spinner.explanation", WheelOfFortune.LocalizedName));
                break;
            case FortuneSpinnerTutorial.TutorialState.TimeToSpin when TopPopup is WheelOfFortunePopup popup:
                PointTo(popup.NormalSpinButton);
                Ask(Format(
                    "tutorial.fortune_spinner.korv2_try_out",
                    CurrencySpriteAssetCollection.GetAsset(CurrencyType.Token).GetLocalization(isPlural: true)));
                break;
        }
    }
}
