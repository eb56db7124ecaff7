using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>The content of a chest, grouped for the overview.</summary>
/// <param name="Buildings">Landmarks come first.</param>
/// <param name="Special">The most valuable currencies, which are shown larger.</param>
/// <param name="Others">All other currencies.</param>
public sealed record ChestContent(IReadOnlyList<BuildingReward> Buildings, Currencies Special, Currencies Others)
{
    private const int MaxSpecial = 2;

    private static readonly CurrencyType[] TemporaryCranes =
        [CurrencyType.Crane72h, CurrencyType.Crane48h, CurrencyType.Crane24h, CurrencyType.Crane18h, CurrencyType.Crane12h];

    private static readonly CurrencyType[] SpecialCurrencies =
        [CurrencyType.LevelUp, CurrencyType.DiamondKey, CurrencyType.Gold, CurrencyType.Token];

    public ChestContent(TreasureChestRewards rewards, Balance balance)
        : this([.. rewards.Reward.Buildings.OrderByDescending(IsLandmark)], [], new Currencies(rewards.Reward.Currencies).RemoveAllUnregistered(balance))
    {
        // The free chest contains little, and shows all of it in one row.
        if (rewards.TreasureChestType is TreasureChestType.Wooden)
            return;

        // A gold chest shows its gold first, unless it contains a landmark.
        if (rewards.TreasureChestType is TreasureChestType.Gold && Others.ContainsPositive(CurrencyType.Gold) && !Buildings.Any(IsLandmark))
            MakeSpecial(CurrencyType.Gold);

        // Only one type of crane is shown larger: the permanent one, or else the one that stays longest.
        var crane = TemporaryCranes.Prepend(CurrencyType.Crane).Where(Others.ContainsPositive).Take(1);
        foreach (var type in crane.Concat(SpecialCurrencies.Where(Others.ContainsPositive)).Take(MaxSpecial).ToArray())
            MakeSpecial(type);

        void MakeSpecial(CurrencyType type)
        {
            Special.SetValue(type.ToCurrencyString(), Others.GetValue(type));
            Others.Remove(type);
        }
    }

    public int RareBuildings => Buildings.Count(building => building.BuildingProperties.BuildingRarity is BuildingRarity.Rare);

    /// <summary>What the buildings cost together if the player has none of them.</summary>
    public Currencies BuildingValue =>
        new(Buildings.Select(building => building.BuildingProperties.BaseConstructionCost).Where(cost => cost.IsValid));

    private static bool IsLandmark(BuildingReward building) => building.BuildingProperties is LandmarkBuildingProperties;
}
