using Harborside.Game.Economy;
using Harborside.Game.UsageAnalytics;
using Harborside.Game.World;

namespace Harborside.Game.Core;

public sealed partial class GameStats
{
    private readonly TrackedIntProperty _islandsUnlocked = counters.Int("NumberOfIslandsUnlocked");
    private readonly TrackedIntProperty _expansions = counters.Int("NumberOfExpansionsPurchased");
    private readonly TrackedIntProperty _expansionsWithGold = counters.Int("NumberOfExpansionsPurchasedWithgold");
    private readonly TrackedIntProperty _expansionsWithCash = counters.Int("NumberOfExpansionsPurchasedWithCash");

    /// <summary>The number of unlocked islands, without the first one.</summary>
    public TrackedPropertyReadOnly<int> NumberOfIslandsUnlocked => _islandsUnlocked;

    public TrackedPropertyReadOnly<int> NumberOfExpansionsPurchased => _expansions;

    public int NumberOfExpansionsPurchasedWithGold => _expansionsWithGold.Value;

    public int NumberOfExpansionsPurchasedWithCash => _expansionsWithCash.Value;

    public void ExpansionsPurchased(Currency spent)
    {
        if (_expansions.Increment() == 1)
            Analytics.FirstExpansionBought(SessionCount);
        if (spent.Value <= 0)
            return;
        if (spent.IsMatchingName(CurrencyType.Gold))
            Analytics.ExpansionBoughtWithGold(_expansions.Value, _expansionsWithGold.Increment());
        else if (spent.IsMatchingName(CurrencyType.Cash))
            Analytics.ExpansionBoughtWithCash(_expansionsWithCash.Increment());
    }

    /// <param name="unlockedExpansions">How many expansions of this island the player has bought.</param>
    /// <param name="availableExpansions">How many expansions this island has.</param>
    public void ExpansionUnlocked(int unlockedExpansions, IslandId islandId, int availableExpansions, Currency spent) =>
        Analytics.ExpansionUnlocked(unlockedExpansions, islandId, availableExpansions, spent);

    public void IslandUnlocked(IslandId islandId, Currency spent) =>
        Analytics.IslandUnlocked(_islandsUnlocked.Increment() + 1, islandId, IslandExtensions.AllRegularIslandIds.Count, spent);

    public void IslandPurchased(IslandId islandId, Currency spent) =>
        Analytics.IslandPurchased(islandId, spent, NumberOfIslandsUnlocked.Value + 1, TotalHoursSinceCleanGame);
}
