using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>The levels at which the player unlocks types of road.</summary>
[BalancePropertyClass("roads", IsBaseKey = true)]
public sealed class RoadsManagerProperties(IPropertyDictionary node) : IPropertyGroup<RoadsManagerProperties>
{
    public IReadOnlyList<RoadUnlockProperties> RoadUnlockPropertiesList { get; } =
        node.GetAllNestedPropertyDictionariesWithType("roadUnlock", unlock => new RoadUnlockProperties(unlock));

    public static RoadsManagerProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("roads"));
}

/// <summary>The game data of one unlock. Its group has the name of the road type.</summary>
[BalancePropertyClass("roadUnlock")]
public sealed class RoadUnlockProperties(IPropertyDictionary node)
{
    public RoadType RoadType { get; } = PropertiesParser.Parse<RoadType>(node.BaseKey);

    /// <summary>1 for types that every player has from the start.</summary>
    [BalanceProperty("unlockLevel")]
    public int UnlockLevel { get; } = node.GetProperty<int>("unlockLevel");
}
