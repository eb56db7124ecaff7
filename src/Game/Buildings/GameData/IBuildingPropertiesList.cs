namespace Harborside.Game.Buildings;

/// <summary>All buildings of the main islands, or of an event's.</summary>
public interface IBuildingPropertiesList<out T>
    where T : class, IBuildingProperties
{
    T? GetBuildingProperties(string baseKey);
}

public static class BuildingPropertiesListExtensions
{
    /// <summary>The buildings of these names, in that order. Names that are no building are logged and left out.</summary>
    public static IReadOnlyList<T> GetAllBuildingProperties<T>(this IBuildingPropertiesList<T> list, IEnumerable<string> baseKeys)
        where T : class, IBuildingProperties
    {
        var found = new List<T>();
        foreach (var baseKey in baseKeys)
        {
            if (list.GetBuildingProperties(baseKey) is { } properties)
                found.Add(properties);
            else
                Log.Error($"Invalid key for {typeof(T).Name}: '{baseKey}'");
        }
        return found;
    }
}
