using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Teaches how to buy an expansion, and gives the player the gold for the first one.</summary>
[Tutorial(TutorialType.Expansion)]
public sealed class ExpansionTutorial(TutorialDependencies dependencies)
    : Tutorial<TutorialProperties, ExpansionTutorial.TutorialState, Island>(dependencies), IBuildingInputFilter
{
    private const int BuildingsBuiltThreshold = 5;
    private const string HasProvidedCurrenciesKey = "HasProvidedCurrencies";

    private bool _hasProvidedCurrencies = dependencies.Storage.Get(HasProvidedCurrenciesKey, false);

    public enum TutorialState
    {
        None = 0,
        IntroText1 = 1,
        IntroText2 = 2,
        IntroText3 = 3,
        IntroText4 = 4,
        OpenExpansion = 5,
        BuyExpansion = 6,
        FinishText = 7,
    }

    /// <summary>The expansion to buy.</summary>
    public ExpansionBlock? ExpansionBlock { get; private set; }

    public Currency ExpansionGoldCost => ExpansionBlock?.GoldPrice ?? Currency.Invalid;

    protected override bool HasNothingToTeach => Game.GameStats.NumberOfExpansionsPurchased.Value > 0;

    protected override bool HasMetSoftStartRequirements => Game.GameStats.TotalNumberOfBuildingsBuilt.Value >= BuildingsBuiltThreshold;

    protected override bool HasMetHardStartRequirements => CurrentIsland is { } island && FindExpansionBlock(island);

    // The player has spent the given gold on something else, so the tutorial can't continue.
    private bool HasSpentGift => _hasProvidedCurrencies && !Game.Balance.CanAfford(ExpansionGoldCost);

    public override void TextDismissed()
    {
        switch (CurrentState)
        {
            case TutorialState.FinishText:
                Finish();
                break;
            case TutorialState.IntroText4:
                GiveCurrencies();
                SetState(TutorialState.OpenExpansion);
                break;
            default:
                SetState(CurrentState < TutorialState.IntroText4 ? CurrentState + 1 : CurrentState);
                break;
        }
    }

    public bool CanInteractWithGrid() => true;

    public bool CanInteractWithBuilding(IGridObject gridObject) =>
        CurrentState is TutorialState.OpenExpansion && gridObject == ExpansionBlock?.BuySign;

    protected override void OnBegun()
    {
        if (HasSpentGift)
            Finish();
        else
            SetState(TutorialState.IntroText1);
    }

    protected override void OnIslandOpened(Island island)
    {
        if (FindExpansionBlock(island))
            island.ExpansionManager.ExpansionUnlockedEvent += OnExpansionUnlocked;
        else
            Stop();
    }

    protected override void OnIslandClosed(Island island)
    {
        island.ExpansionManager.ExpansionUnlockedEvent -= OnExpansionUnlocked;
        ExpansionBlock = null;
    }

    protected override void OnPopupOpened(PopupRequest request)
    {
        if (request is not BuyExpansionPopupRequest || CurrentState is not TutorialState.OpenExpansion)
            return;
        if (HasSpentGift)
            Finish();
        else
            SetState(TutorialState.BuyExpansion);
    }

    protected override void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (request is BuyExpansionPopupRequest && CurrentState is TutorialState.BuyExpansion)
            SetState(TutorialState.OpenExpansion);
    }

    protected override void Serialize(StorageDictionary storage)
    {
        base.Serialize(storage);
        storage.Set(HasProvidedCurrenciesKey, _hasProvidedCurrencies);
    }

    // Chooses the expansion with the most buildable land, among those with a sign to click.
    private bool FindExpansionBlock(Island island)
    {
        if (ExpansionBlock is not { IsPlayerUnlockable: true, BuySign: not null })
        {
            ExpansionBlock = island.ExpansionManager.AllExpansionBlocks.Where(block => block is { IsPlayerUnlockable: true, BuySign: not null })
                .MaxBy(block => block.GetBuildableLandCount());
        }
        return ExpansionBlock != null;
    }

    private void GiveCurrencies()
    {
        if (_hasProvidedCurrencies)
            return;
        _hasProvidedCurrencies = true;
        Game.Get<UncollectedRewards>().Give(
            new Reward(ExpansionGoldCost), CurrenciesEarnedReason.TutorialGift, BuildingObtainSource.Tutorial, isExpected: true);
    }

    private void OnExpansionUnlocked(IExpansionBlock block, Currency spent) => SetState(TutorialState.FinishText);
}
