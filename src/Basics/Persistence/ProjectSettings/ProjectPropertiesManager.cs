using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Harborside.Game.Persistence;

/// <summary>Loads and caches the settings classes.</summary>
public static class ProjectPropertiesManager
{
    private static readonly ConcurrentDictionary<string, ProjectProperties> Cache = new();
    private static readonly PropertyValueParser ValueParser = new();

    public static T GetProperties<T>()
        where T : ProjectProperties =>
        GetProperties<T>(GetFileName<T>());

    /// <param name="name">The settings file, if it isn't that of the class: "tavrin.game" for "Properties/tavrin.game.properties".</param>
    public static T GetProperties<T>(string name)
        where T : ProjectProperties
    {
        var cached = Cache.GetOrAdd(name, Load<T>);
        if (cached is T settings)
            return settings;
        Log.Error($"Settings with name `{name}` is already cached with different type `{cached.GetType()}` and is not of type `{typeof(T)}`");
        Cache[name] = settings = Load<T>(name);
        return settings;
    }

    public static string GetFileName<T>()
        where T : ProjectProperties =>
        $"{typeof(T).GetCustomAttribute<ProjectPropertiesStorageAttribute>()?.FileName ?? typeof(T).Name}.game";

    public static bool TryLoadFileContents(string name, [NotNullWhen(true)] out string? text)
    {
        var path = $"Properties/{name}.properties";
        text = Resources.Content.ReadText(path);
        if (text == null)
            Log.Error($"Properties file at path not found: {path}");
        return text != null;
    }

    private static T Load<T>(string name)
    {
        var root = PropertiesFileParser.ParsePropertyFileFormat(TryLoadFileContents(name, out var text) ? text : "", settings: ValueParser);
        return (T)Activator.CreateInstance(typeof(T), BindingFlags.DoNotWrapExceptions, null, [root], null)!;
    }
}
