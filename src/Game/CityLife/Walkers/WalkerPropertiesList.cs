using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>All kinds of people, cars and boats, in the order of the game data.</summary>
public sealed class WalkerPropertiesList(IPropertyDictionaryRoot root, BuildingPropertiesList buildings) : IPropertyGroup<WalkerPropertiesList>
{
    private readonly IReadOnlyList<WalkerProperties> _walkers =
        root.GetPropertyDictionariesWithType("walker", node => new WalkerProperties(node, buildings));

    public static WalkerPropertiesList Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root, properties.BuildingPropertiesList);

    public IReadOnlyList<WalkerProperties> GetWalkerPropertiesList(Func<WalkerProperties, bool> predicate) =>
        [.. _walkers.Where(predicate)];

    /// <summary>Returns the first match, or null.</summary>
    public WalkerProperties? GetWalkerProperties(Func<WalkerProperties, bool> predicate) => _walkers.FirstOrDefault(predicate);
}
