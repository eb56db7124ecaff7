using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>When the player may lay which roads.</summary>
public sealed class RoadsManagerProperties(IPropertyDictionary node) : IPropertyGroup<RoadsManagerProperties>
{
    public IReadOnlyList<RoadUnlockProperties> RoadUnlockPropertiesList { get; } =
        node.GetAllNestedPropertyDictionariesWithType("roadUnlock", unlock => new RoadUnlockProperties(unlock));

    public static RoadsManagerProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("roads"));
}

/// <summary>The group has the name of the road type.</summary>
[BalancePropertyClass("roadUnlock")]
[BalanceMinimumProperties(1, "unlockLevel")]
public sealed class RoadUnlockProperties(IPropertyDictionary node)
{
    public RoadType RoadType { get; } = PropertiesParser.Parse<RoadType>(node.BaseKey);

    /// <summary>1 for roads that are there from the start.</summary>
    public int UnlockLevel { get; } = node.GetProperty<int>("unlockLevel");
}
