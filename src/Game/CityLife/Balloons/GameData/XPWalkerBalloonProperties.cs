using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>A type of balloon that contains experience.</summary>
[BalancePropertyClass("xpBalloon", IsBaseKey = true)]
public sealed class XPWalkerBalloonProperties(IPropertyDictionary node, MultiplierProperties multipliers)
    : AmountWalkerBalloonProperties(node)
{
    /// <param name="eventMultiplier">The multiplier for experience during an event.</param>
    public Currency GetRandomReward(int level, decimal eventMultiplier)
    {
        var reward = Currency.XPCurrency(LevelAmount.Draw(Amount.Minimum, Amount.Maximum, level)) * eventMultiplier;
        return multipliers.MultiplyProperty(reward, MultiplierType.XP);
    }
}
