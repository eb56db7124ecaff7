using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>What was in a chest, in the order in which players look at it.</summary>
/// <param name="Buildings">A landmark comes first.</param>
/// <param name="Special">The few currencies that are worth a second look.</param>
/// <param name="Others">All other currencies.</param>
public sealed record ChestContent(IReadOnlyList<BuildingReward> Buildings, Currencies Special, Currencies Others)
{
    private const int MostSpecial = 2;

    private static readonly CurrencyType[] TemporaryCranes =
        [CurrencyType.Crane72h, CurrencyType.Crane48h, CurrencyType.Crane24h, CurrencyType.Crane18h, CurrencyType.Crane12h];

    private static readonly CurrencyType[] SpecialCurrencies =
        [CurrencyType.LevelUp, CurrencyType.DiamondKey, CurrencyType.Gold, CurrencyType.Token];

    public ChestContent(TreasureChestRewards rewards, Balance balance)
        : this([.. rewards.Reward.Buildings.OrderByDescending(IsLandmark)], [], new Currencies(rewards.Reward.Currencies).RemoveAllUnregistered(balance))
    {
        // What a gold chest has its name from comes first, unless a landmark does.
        if (rewards.TreasureChestType is TreasureChestType.Gold && Others.ContainsPositive(CurrencyType.Gold) && !Buildings.Any(IsLandmark))
            MakeSpecial(CurrencyType.Gold);

        // One crane is enough, and one that stays is the better one.
        var crane = TemporaryCranes.Prepend(CurrencyType.Crane).Where(Others.ContainsPositive).Take(1);
        foreach (var type in crane.Concat(SpecialCurrencies.Where(Others.ContainsPositive)).Take(MostSpecial).ToArray())
            MakeSpecial(type);

        void MakeSpecial(CurrencyType type)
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

    /// <summary>Whether that is something to be proud of, beside the cash that lies with them.</summary>
    public bool IsValueImpressive => RareBuildings > 0 || BuildingValue.GetValue(CurrencyType.Gold) > 0
        || BuildingValue.GetValue(CurrencyType.Cash) > Others.GetValue(CurrencyType.Cash);

    private static bool IsLandmark(BuildingReward building) => building.BuildingProperties is LandmarkBuildingProperties;
}
