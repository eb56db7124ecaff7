using Harborside.Game.Persistence;

namespace Harborside.Game.World;

public sealed class IslandPropertiesList(IPropertyDictionaryRoot root) : IPropertyGroup<IslandPropertiesList>
{
    private readonly IReadOnlyList<IslandProperties> _islands = IslandProperties.CreateAll(root);

    public static IslandPropertiesList Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root);

    /// <summary>Returns null if the game data don't contain the island.</summary>
    public IslandProperties? GetProperties(IslandId islandId) => _islands.First(island => island.IslandId == islandId);
}
