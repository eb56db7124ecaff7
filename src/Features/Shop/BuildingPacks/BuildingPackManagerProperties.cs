using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Game data of the building packs.</summary>
[BalancePropertyClass("buildingPacks", IsBaseKey = true)]
public sealed class BuildingPackManagerProperties(IPropertyDictionary group) : IPropertyGroup<BuildingPackManagerProperties>
{
    [BalanceProperty("autoSalePopupCooldownHours")]
    public double AutoSalePopupCooldownHours { get; } = group.GetProperty<double>("autoSalePopupCooldownHours");

    public IReadOnlyList<BuildingPackProperties> BuildingPacks { get; } =
        group.GetAllNestedPropertyDictionariesWithType("buildingPack", node => new BuildingPackProperties(node));

    public static BuildingPackManagerProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("buildingPacks"));
}

/// <summary>Game data of a building pack. Its content is part of the store product.</summary>
[BalancePropertyClass("buildingPack")]
public sealed class BuildingPackProperties(IPropertyDictionary group)
{
    /// <summary>Whether the pack is available even without a sale.</summary>
    [BalanceProperty("enabled")]
    public bool Enabled { get; } = group.GetProperty<bool>("enabled");

    [BalanceProperty("buildingPackType", Overridable = false)]
    public BuildingPackType BuildingPackType { get; } = group.GetProperty<BuildingPackType>("buildingPackType");

    [BalanceProperty("gameProductName", Overridable = false)]
    public string GameProductName { get; } = group.GetProperty<string>("gameProductName");

    /// <summary>Packs of the same group are shown next to each other.</summary>
    [BalanceProperty("group")]
    public string Group { get; } = group.GetProperty<string>("group");

    [BalanceProperty("groupSortOrder")]
    public int GroupSortOrder { get; } = group.GetProperty<int>("groupSortOrder");

    [BalanceProperty("isNew")]
    public bool IsNew { get; } = group.GetProperty<bool>("isNew");
}
