using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>A type of balloon whose amount is defined in the game data.</summary>
[BalancePropertyClass("walkerBalloon")]
public class AmountWalkerBalloonProperties(IPropertyDictionary node) : WalkerBalloonProperties(node)
{
    public Range<int> Amount { get; } = new(node.GetProperty<int>("minAmount"), node.GetProperty<int>("maxAmount"));
}
