using System.Text.Json;

namespace Harborside.Engine;

/// <summary>Small values that this device keeps by name, whatever is played or saved on it.</summary>
public sealed class Preferences
{
    private readonly string _file;
    private readonly Dictionary<string, string> _values;

    internal Preferences(string file)
    {
        _file = file;
        _values = Load(file);
    }

    public string GetString(string key, string defaultValue) => _values.GetValueOrDefault(key, defaultValue);

    public void SetString(string key, string value)
    {
        if (_values.TryGetValue(key, out var old) && old == value)
            return;
        _values[key] = value;
        Save();
    }

    public bool GetBool(string key, bool defaultValue) => _values.TryGetValue(key, out var value) ? value == "1" : defaultValue;

    public void SetBool(string key, bool value) => SetString(key, value ? "1" : "0");

    private static Dictionary<string, string> Load(string file)
    {
        try
        {
            return File.Exists(file) ? JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(file)) ?? [] : [];
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning($"[Preferences] {file} can't be read, so all preferences start anew: {exception.Message}");
            return [];
        }
    }

    private void Save()
    {
        try
        {
            File.WriteAllBytes($"{_file}.new", JsonSerializer.SerializeToUtf8Bytes(_values));
            File.Move($"{_file}.new", _file, overwrite: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[Preferences] {_file} can't be written, so its values last until the program ends: {exception.Message}");
        }
    }
}
