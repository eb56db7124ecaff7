using System.Collections.Concurrent;
using System.Reflection;

namespace Harborside.Game.Persistence;

/// <summary>Loads and caches the settings classes.</summary>
public static class ProjectPropertiesManager
{
    private static readonly ConcurrentDictionary<Type, ProjectProperties> Cache = new();
    private static readonly PropertyValueParser ValueParser = new();

    public static T GetProperties<T>()
        where T : ProjectProperties =>
        (T)Cache.GetOrAdd(typeof(T), Load);

    private static ProjectProperties Load(Type type)
    {
        var path = $"Properties/{type.GetCustomAttribute<ProjectPropertiesStorageAttribute>()?.FileName ?? type.Name}.game.properties";
        var text = Resources.Content.ReadText(path);
        if (text == null)
            Log.Error($"Properties file at path not found: {path}");
        return (ProjectProperties)Activator.CreateInstance(type, PropertiesFileParser.ParsePropertyFileFormat(text ?? "", settings: ValueParser))!;
    }
}
