using Harborside.Game.Core;

using static Harborside.Game.Core.TutorialType;

namespace Harborside.Game.Tutorial;

/// <summary>Tutorials that must be completed in order.</summary>
public sealed record TutorialSequence(TutorialSequenceType SequenceType, params IReadOnlyList<TutorialType> TutorialTypes)
{
    /// <summary>All sequences of the game. If several tutorials can begin, the first in this list does.</summary>
    public static readonly IReadOnlyList<TutorialSequence> All =
    [
        new(
            TutorialSequenceType.InitialSequence,
            Start, BuildResidential, FinishConstruction, BuildRoad, BuildCommercial, BuildCommunity, Cranes, CraneGift, CityStatsBars),
        new(TutorialSequenceType.UpgradeBuilding, UpgradeBuilding),
        new(TutorialSequenceType.WarehouseSequence, Warehouse),
        new(TutorialSequenceType.CurrencyConversionSequence, CurrencyConversion),
        new(TutorialSequenceType.ExpansionSequence, Expansion),
        new(TutorialSequenceType.BigWarehouseSequence, BigWarehouse),
        new(TutorialSequenceType.FortuneSpinnerSequence, FortuneSpinner),
        new(TutorialSequenceType.WoodenTreasureChestSequence, FreeTreasureChest),
        new(TutorialSequenceType.PaidTreasureChestSequence, PaidTreasureChest),
        new(TutorialSequenceType.UncollectedQuestsSequence, UncollectedQuests),
        new(TutorialSequenceType.OneWayRoads, OneWayRoads),
        new(TutorialSequenceType.DragRoads, DragRoads),
        new(TutorialSequenceType.PortalBuilding, PortalBuilding),
        new(TutorialSequenceType.ShopSurfaceFilter, ShopSurfaceFilter),
        new(TutorialSequenceType.PresentsConversionSequence, PresentsEventConversion),
        new(TutorialSequenceType.PresentsPopupSequence, PresentsEventPopup),
        new(TutorialSequenceType.WeeklyChallengesSequence, WeeklyChallengesPopup),
        new(TutorialSequenceType.EventIslandClassicProfit, EventIslandClassicProfit),
    ];

    /// <summary>Whether the sequence contains a tutorial and all before it are finished.</summary>
    public bool CanStartTutorial(TutorialType type, TutorialManager tutorialManager) =>
        GetTutorialNumberInSequence(type) is >= 0 and var number && TutorialTypes.Take(number).All(tutorialManager.IsTutorialFinished);

    /// <summary>Returns the index of a tutorial, or -1 if the sequence doesn't contain it.</summary>
    public int GetTutorialNumberInSequence(TutorialType type) => TutorialTypes.IndexOf(type);
}
