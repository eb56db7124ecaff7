using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

[BalancePropertyClass("expansionChest")]
[BalancePropertyClass("expansionChest", IsBaseKey = true)]
[BalanceHiddenProperty("currencyRewards", ParseType = typeof(IReadOnlyList<(CurrencyType, Range<int>)>))]
[BalanceBuildingReferenceProperty("buildingRewards")]
public sealed class ExpansionChestProperties(IPropertyDictionary node, IBuildingPropertiesList<IBuildingProperties> buildings)
    : GridTileProperties(node), IAutoPlacedGridTileProperties
{
    private readonly IReadOnlyList<(CurrencyType Type, Range<int> Amount)> _currencyRewards =
        node.GetPropertyList<(CurrencyType, Range<int>)>("currencyRewards");

    private readonly IReadOnlyList<IBuildingProperties> _buildingRewards =
        node.GetBuildingPropertiesAmountList(buildings, "buildingRewards");

    [BalanceProperty("expansionChestType", RequiredKey = false)]
    public ExpansionChestType ExpansionChestType { get; } = node.GetOptionalProperty("expansionChestType", ExpansionChestType.Type1);

    public Reward GenerateRandomReward() =>
        new(_currencyRewards.Select(reward => new Currency(reward.Type, reward.Amount.PickRandom())), _buildingRewards, []);
}
