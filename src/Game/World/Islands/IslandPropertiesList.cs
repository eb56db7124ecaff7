using Harborside.Game.Persistence;

namespace Harborside.Game.World;

public sealed class IslandPropertiesList(IPropertyDictionaryRoot root)
{
    private readonly IReadOnlyList<IslandProperties> _islands =
        root.GetPropertyDictionariesWithType("island", node => new IslandProperties(node));

    public IslandProperties GetProperties(IslandId islandId) =>
        _islands.FirstOrDefault(island => island.IslandId == islandId)
        ?? throw new KeyNotFoundException($"There is no group of the type 'island' for {islandId}");
}
