using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>Spends the rest of a chest's budget on random items.</summary>
public sealed class LootTable
{
    private const int MaxIterations = 10;

    private readonly List<LootItem> _items = [];

    public void AddItem(LootItem item) => _items.Add(item);

    public void GenerateRewards(Reward reward, KeyBudget budget)
    {
        for (var iteration = 0; iteration < MaxIterations && budget.Left >= 1; iteration++)
        {
            if (_items.PickRandom() is not { } item)
                return;
            if (!item.GenerateReward(reward, budget) || !item.IsItemStillValid)
                _items.Remove(item);
        }
    }
}

/// <summary>Something that a chest can buy with its budget, possibly more than once.</summary>
public abstract class LootItem
{
    /// <summary>Whether the item can be bought again.</summary>
    public abstract bool IsItemStillValid { get; }

    /// <summary>Adds the item to the reward and pays for it. Returns false if the budget isn't enough.</summary>
    public abstract bool GenerateReward(Reward reward, KeyBudget budget);
}
