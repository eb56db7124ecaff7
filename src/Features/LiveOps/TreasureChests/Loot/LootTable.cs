using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>Spends the keys of a chest on one thing after the other, as chance has it.</summary>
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

/// <summary>One thing that a chest may spend its keys on, now and again.</summary>
public abstract class LootItem
{
    /// <summary>Whether it can be given once more.</summary>
    public abstract bool IsItemStillValid { get; }

    /// <summary>Adds some of it to the reward and pays for it. False when there is nothing to be had for what is left.</summary>
    public abstract bool GenerateReward(Reward reward, KeyBudget budget);
}
