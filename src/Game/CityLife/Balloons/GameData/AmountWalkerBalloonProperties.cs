using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>A type of balloon whose amount is defined in the game data.</summary>
[BalancePropertyClass("silverKeyBalloon", IsBaseKey = true)]
[BalancePropertyClass("presentBalloon", IsBaseKey = true)]
public class AmountWalkerBalloonProperties(IPropertyDictionary node) : WalkerBalloonProperties(node)
{
    [BalanceProperty("minAmount", ParseType = typeof(int))]
    [BalanceProperty("maxAmount", ParseType = typeof(int))]
    public Range<int> Amount { get; } = new(node.GetProperty<int>("minAmount"), node.GetProperty<int>("maxAmount"));
}
