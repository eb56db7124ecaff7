using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>The conditions for unlocking an island.</summary>
[BalancePropertyClass("island")]
public sealed class IslandProperties(IPropertyDictionary node)
{
    public IslandId IslandId { get; } = node.GetProperty<IslandId>("islandId");

    /// <summary>The price if the player waits for <see cref="UnlockTime"/>.</summary>
    public Currency CashCost { get; } = Currency.CashCurrency(node.GetProperty<long>("unlockCostCash"));

    /// <summary>The price for unlocking the island at once.</summary>
    public Currency GoldCost { get; } = Currency.GoldCurrency(node.GetProperty<long>("unlockCostGold"));

    /// <summary>How long unlocking takes after paying in cash, in seconds.</summary>
    public int UnlockTime { get; } = node.GetProperty<int>("unlockTime");

    /// <summary>The happiness that the player gets with the island.</summary>
    public int BaseHappiness { get; } = node.GetProperty<int>("baseHappiness");
}
