namespace Harborside.Game.Buildings;

/// <summary>All buildings of the main islands, or of an event island.</summary>
public interface IBuildingPropertiesList<out T>
    where T : class, IBuildingProperties
{
    T? GetBuildingProperties(string baseKey);
}

public static class BuildingPropertiesListExtensions
{
    /// <summary>The buildings with the given keys, in the same order. Logs and skips keys without a building.</summary>
    public static IReadOnlyList<T> GetAllBuildingProperties<T>(this IBuildingPropertiesList<T> list, IEnumerable<string> baseKeys)
        where T : class, IBuildingProperties
    {
        var found = new List<T>();
        foreach (var baseKey in baseKeys)
        {
            if (!found.AddIfNotNull(list.GetBuildingProperties(baseKey)))
                Log.Error($"Invalid key for {typeof(T).Name}: '{baseKey}'");
        }
        return found;
    }
}
