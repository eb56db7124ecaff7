/*
 * Keeps a dictionary of JSON values in memory and mirrors it to one file. The constructor loads
 * the file once; after that, the getters answer from memory alone. The setters end in Set, which
 * rewrites the whole file if the value has changed.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Harborside.Engine;

/// <summary>
/// Small values that are stored on this device, independent of saves. They are available before a save is loaded. Each change is written at
/// once.
/// </summary>
public sealed class Preferences
{
    private static readonly JsonSerializerOptions Readable = new() { WriteIndented = true };

    private readonly string _path;
    private readonly Dictionary<string, JsonNode?> _values = [];
    /// <summary>
    /// True if the file exists but couldn't be read. Set then changes only memory, as writing would
    /// replace the unread values with the few set since.
    /// </summary>
    private readonly bool _isLocked;

    internal Preferences(string path)
    {
        _path = path;
        if (!File.Exists(path))
            return;
        try
        {
            _values = JsonSerializer.Deserialize<Dictionary<string, JsonNode?>>(SafeFile.Read(path)) ?? [];
        }
        catch (JsonException exception)
        {
            Log.Warning($"[Preferences] '{path}' is damaged, starting with default values: {exception.Message}");
            // The dictionary is still empty, so without this the next Set would overwrite the
            // damaged file.
            SafeFile.SetAside(path);
        }
        catch (IOException exception)
        {
            Log.Error($"[Preferences] Changes aren't stored until the next start: {exception.Message}");
            _isLocked = true;
        }
    }

    public int GetInt(string key, int defaultValue) => Get(key, defaultValue);

    public void SetInt(string key, int value) => Set(key, value);

    public string GetString(string key, string defaultValue) => Get(key, defaultValue);

    public void SetString(string key, string value) => Set(key, value);

    public bool GetBool(string key, bool defaultValue) => GetInt(key, defaultValue ? 1 : 0) > 0;

    public void SetBool(string key, bool value) => SetInt(key, value ? 1 : 0);

    /// <summary>
    /// A missing key or a value of another type gives the default: GetInt on a stored "abc" returns
    /// defaultValue.
    /// </summary>
    private T Get<T>(string key, T defaultValue) =>
        _values.GetValueOrDefault(key) is JsonValue value && value.TryGetValue(out T? found) ? found : defaultValue;

    private void Set(string key, JsonNode value)
    {
        if (JsonNode.DeepEquals(_values.GetValueOrDefault(key), value))
            return;
        _values[key] = value;
        if (_isLocked)
            return;
        try
        {
            // If this fails, the value stays in memory and is written along with the next change.
            SafeFile.Write(_path, JsonSerializer.SerializeToUtf8Bytes(_values, Readable));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[Preferences] '{key}' can't be stored: {exception.Message}");
        }
    }
}
