using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

/// <summary>The reward that a gift code gives once.</summary>
[BalancePropertyClass("deepLinkReward")]
public sealed class DeepLinkRewardProperties(IPropertyDictionary group, BuildingPropertiesList buildings)
{
    [BalanceProperty("identifier")]
    public string Identifier { get; } = group.GetProperty<string>("identifier");

    [BalanceProperty("reward", RequiredKey = false, ParseType = typeof(Currencies))]
    [BalanceBuildingReferenceProperty("buildings", RequiredKey = false)]
    [BalanceProperty("roads", RequiredKey = false, ParseType = typeof(IReadOnlyList<RoadType>))]
    public Reward Reward { get; } = new(
        group.GetOptionalProperty("reward", new Currencies()), group.GetOptionalBuildingPropertiesList(buildings, "buildings"),
        group.GetOptionalPropertyList<RoadType>("roads"));
}

public sealed class DeepLinkProperties(IReadOnlyList<DeepLinkRewardProperties> rewards) : IPropertyGroup<DeepLinkProperties>
{
    public IReadOnlyList<DeepLinkRewardProperties> Rewards => rewards;

    public static DeepLinkProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(
        root.GetPropertyDictionariesWithType("deepLinkReward", node => new DeepLinkRewardProperties(node, properties.BuildingPropertiesList)));
}
