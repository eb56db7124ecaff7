using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>The packs of buildings, and how often the player is shown by himself that some come sooner.</summary>
[BalancePropertyClass("buildingPacks", IsBaseKey = true)]
[BalanceMinimumProperties(0, "autoSalePopupCooldownHours")]
public sealed class BuildingPackManagerProperties(IPropertyDictionary group) : IPropertyGroup<BuildingPackManagerProperties>
{
    public double AutoSalePopupCooldownHours { get; } = group.GetProperty<double>("autoSalePopupCooldownHours");

    public IReadOnlyList<BuildingPackProperties> BuildingPacks { get; } =
        group.GetAllNestedPropertyDictionariesWithType("buildingPack", node => new BuildingPackProperties(node));

    public static BuildingPackManagerProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("buildingPacks"));
}

/// <summary>A pack of buildings. What is in it the store knows.</summary>
[BalancePropertyClass("buildingPack")]
public sealed class BuildingPackProperties(IPropertyDictionary group)
{
    /// <summary>Whether it is there without a sale.</summary>
    public bool Enabled { get; } = group.GetProperty<bool>("enabled");

    public BuildingPackType BuildingPackType { get; } = group.GetProperty<BuildingPackType>("buildingPackType");

    public string GameProductName { get; } = group.GetProperty<string>("gameProductName");

    /// <summary>Packs of one group stand together.</summary>
    public string Group { get; } = group.GetProperty<string>("group");

    public int GroupSortOrder { get; } = group.GetProperty<int>("groupSortOrder");

    public bool IsNew { get; } = group.GetProperty<bool>("isNew");
}
