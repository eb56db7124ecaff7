using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>What was in a chest, in the order in which players look at it.</summary>
/// <param name="Buildings">A landmark comes first.</param>
/// <param name="Special">The one or two currencies that are worth a second look.</param>
/// <param name="Others">All other currencies.</param>
public sealed record ChestContent(IReadOnlyList<BuildingReward> Buildings, Currencies Special, Currencies Others)
{
    private const int MostSpecial = 2;

    private static readonly CurrencyType[] TemporaryCranes =
        [CurrencyType.Crane72h, CurrencyType.Crane48h, CurrencyType.Crane24h, CurrencyType.Crane18h, CurrencyType.Crane12h];

    private static readonly CurrencyType[] SpecialCurrencies =
        [CurrencyType.LevelUp, CurrencyType.DiamondKey, CurrencyType.Gold, CurrencyType.Token];

    public ChestContent(Reward reward, Balance balance)
        : this([.. reward.Buildings.OrderByDescending(IsLandmark)], [], new Currencies(reward.Currencies).RemoveAllUnregistered(balance))
    {
        // One crane is enough, and one that stays is the better one.
        var crane = TemporaryCranes.Prepend(CurrencyType.Crane).Where(Others.ContainsPositive).Take(1);
        foreach (var type in crane.Concat(SpecialCurrencies.Where(Others.ContainsPositive)).Take(MostSpecial).ToArray())
        {
            Special.SetValue(type.ToCurrencyString(), Others.GetValue(type));
            Others.Remove(type);
        }
    }

    public int RareBuildings => Buildings.Count(building => building.BuildingProperties.BuildingRarity is BuildingRarity.Rare);

    /// <summary>What the buildings would have cost.</summary>
    public Currencies BuildingValue => new(Buildings
        .Select(building => (building.BuildingProperties as BuildingProperties)?.BaseConstructionCost ?? Currency.Invalid)
        .Where(cost => cost.IsValid));

    private static bool IsLandmark(BuildingReward building) => building.BuildingProperties is LandmarkBuildingProperties;
}
