using Harborside.Game.Persistence;

namespace Harborside.Game.World;

public sealed class IslandPropertiesList(IPropertyDictionaryRoot root) : IPropertyGroup<IslandPropertiesList>
{
    private readonly IReadOnlyList<IslandProperties> _islands = IslandProperties.CreateAll(root);

    public static IslandPropertiesList Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root);

    public IslandProperties GetProperties(IslandId islandId) =>
        _islands.FirstOrDefault(island => island.IslandId == islandId)
        ?? throw new KeyNotFoundException($"There is no group of the type 'island' for {islandId}");
}
