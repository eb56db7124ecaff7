using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>What it takes to unlock an island.</summary>
[BalancePropertyClass("island")]
public sealed class IslandProperties(IPropertyDictionary node)
{
    public IslandId IslandId { get; } = node.GetProperty<IslandId>("islandId");

    /// <summary>For the player who waits.</summary>
    public Currency CashCost { get; } = Currency.CashCurrency(node.GetProperty<long>("unlockCostCash"));

    /// <summary>For the player who doesn't.</summary>
    public Currency GoldCost { get; } = Currency.GoldCurrency(node.GetProperty<long>("unlockCostGold"));

    /// <summary>In seconds.</summary>
    public int UnlockTime { get; } = node.GetProperty<int>("unlockTime");

    /// <summary>The happiness that comes with the island.</summary>
    public int BaseHappiness { get; } = node.GetProperty<int>("baseHappiness");
}
