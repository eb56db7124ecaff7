using System.Collections.Concurrent;
using System.Reflection;

namespace Harborside.Game.Persistence;

/// <summary>Loads and caches the settings classes.</summary>
public static class ProjectPropertiesManager
{
    private static readonly ConcurrentDictionary<string, ProjectProperties> Cache = new();
    private static readonly PropertyValueParser ValueParser = new();

    public static T GetProperties<T>()
        where T : ProjectProperties =>
        GetProperties<T>(GetStorage<T>().PropertiesType);

    public static T GetProperties<T>(ProjectPropertiesType type)
        where T : ProjectProperties =>
        GetProperties<T>(GetFileName<T>(type), type);

    /// <param name="name">The name of the file without its extension.</param>
    /// <param name="type">The type of the settings.</param>
    public static T GetProperties<T>(string name, ProjectPropertiesType type)
        where T : ProjectProperties
    {
        if (Cache.TryGetValue(name, out var cached) && cached is not T)
        {
            Log.Error($"Settings with name `{name}` is already cached with different type `{cached.GetType()}` and is not of type `{typeof(T)}`");
            Cache.TryRemove(name, out _);
        }
        return (T)Cache.GetOrAdd(name, _ =>
        {
            TryLoadFileContents(name, type, out var text);
            return (T)Activator.CreateInstance(typeof(T), PropertiesFileParser.ParsePropertyFileFormat(text, settings: ValueParser))!;
        });
    }

    public static string GetFileName<T>(ProjectPropertiesType type)
        where T : ProjectProperties =>
        $"{GetStorage<T>().FileName}.{type.ToString().ToLowerInvariant()}";

    /// <summary>Reads a settings file. If it doesn't exist, this is logged, and the text is empty.</summary>
    public static bool TryLoadFileContents(string name, ProjectPropertiesType type, out string text)
    {
        var path = $"Properties/{name}.properties";
        var content = type == ProjectPropertiesType.Game ? Resources.Content.ReadText(path) : null;
        if (type != ProjectPropertiesType.Game)
            Log.Error($"Trying to load settings with scope {type}, but can only load game settings!");
        else if (content == null)
            Log.Error($"Properties file at path not found: {path}");
        text = content ?? "";
        return content != null;
    }

    private static ProjectPropertiesStorageAttribute GetStorage<T>() =>
        typeof(T).GetCustomAttribute<ProjectPropertiesStorageAttribute>() ?? new ProjectPropertiesStorageAttribute(typeof(T).Name);
}
