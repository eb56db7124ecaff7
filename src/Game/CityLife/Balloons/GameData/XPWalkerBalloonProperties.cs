using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>Balloons with experience.</summary>
public sealed class XPWalkerBalloonProperties(IPropertyDictionary node, MultiplierProperties multipliers)
    : AmountWalkerBalloonProperties(node)
{
    /// <param name="eventMultiplier">What events make of experience.</param>
    public Currency GetRandomReward(int level, decimal eventMultiplier)
    {
        var reward = Currency.XPCurrency(LevelAmount.Draw(Amount.Minimum, Amount.Maximum, level)) * eventMultiplier;
        return multipliers.MultiplyProperty(reward, MultiplierType.XP);
    }
}
