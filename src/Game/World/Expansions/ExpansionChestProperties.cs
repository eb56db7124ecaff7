using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

[BalancePropertyClass("expansionChest", IsBaseKey = true)]
[BalanceFixedProperty("surface", "All")]
public sealed class ExpansionChestProperties(IPropertyDictionary node, IBuildingPropertiesList<IBuildingProperties> buildings)
    : GridTileProperties(node)
{
    private readonly IReadOnlyList<(CurrencyType Type, Range<int> Amount)> _currencyRewards =
        node.GetPropertyList<(CurrencyType, Range<int>)>("currencyRewards");

    private readonly IReadOnlyList<IBuildingProperties> _buildingRewards =
        node.GetBuildingPropertiesAmountList(buildings, "buildingRewards");

    // So much of the land's price lies in it, too: dearer land has the better chest.
    private readonly decimal _landPriceShare = node.GetOptionalProperty("landPriceShare", 0m);

    public ExpansionChestType ExpansionChestType { get; } = node.GetOptionalProperty("expansionChestType", ExpansionChestType.Type1);

    public Reward GenerateRandomReward(Currency landPrice) =>
        new(_currencyRewards.Select(reward => new Currency(reward.Type, reward.Amount.PickRandom() + GetShare(reward.Type, landPrice))),
            _buildingRewards, []);

    public override IGridObject<TownIsland> CreateTile(
        StorageDictionary storage, GridIndex index, BuildingObtainSource source, BuildingDependencies dependencies) =>
        new ExpansionChest(storage, this, dependencies, index);

    private long GetShare(CurrencyType reward, Currency landPrice) =>
        landPrice.IsMatchingName(reward) ? (long)(landPrice.Value * _landPriceShare) : 0;
}
