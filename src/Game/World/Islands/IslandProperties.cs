using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>The conditions for unlocking an island.</summary>
[BalancePropertyClass("island")]
public sealed class IslandProperties(IPropertyDictionary node)
{
    [BalanceProperty("islandId", Overridable = false)]
    public IslandId IslandId { get; } = node.GetProperty<IslandId>("islandId");

    /// <summary>The price if the player waits for <see cref="UnlockTime"/>.</summary>
    [BalanceProperty("unlockCostCash", ParseType = typeof(long))]
    public Currency CashCost { get; } = Currency.CashCurrency(node.GetProperty<long>("unlockCostCash"));

    /// <summary>The price for unlocking the island at once.</summary>
    [BalanceProperty("unlockCostGold", ParseType = typeof(long))]
    public Currency GoldCost { get; } = Currency.GoldCurrency(node.GetProperty<long>("unlockCostGold"));

    /// <summary>How long unlocking takes after paying in cash, in seconds.</summary>
    [BalanceProperty("unlockTime")]
    public int UnlockTime { get; } = node.GetProperty<int>("unlockTime");

    /// <summary>The happiness that the player gets with the island.</summary>
    [BalanceProperty("baseHappiness")]
    public int BaseHappiness { get; } = node.GetProperty<int>("baseHappiness");

    public static IReadOnlyList<IslandProperties> CreateAll(IPropertyDictionaryRoot root) =>
        root.GetPropertyDictionariesWithType("island", node => new IslandProperties(node));
}
