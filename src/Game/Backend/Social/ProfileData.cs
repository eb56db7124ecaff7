using System.Globalization;
using System.Text.Json;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>Reads the profile of another player. Missing and invalid values return the default, because the data comes from that player's game.</summary>
public sealed class ProfileData(TavrinGameProfile? profile = null)
{
    public string UserId => profile?.UserId ?? "";

    public string DisplayName => profile?.DisplayName ?? "";

    public int PlayerLevel => profile?.PlayerLevel ?? 0;

    /// <summary>Whether there is no profile yet.</summary>
    public bool IsEmpty => UserId.Length == 0;

    public int GetInt(string key, int defaultValue) =>
        int.TryParse(Find(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : defaultValue;

    public T GetEnum<T>(string key, T defaultValue)
        where T : struct, Enum =>
        int.TryParse(Find(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value)
            ? (T)Enum.ToObject(typeof(T), value)
            : defaultValue;

    public DateTime GetDateTime(string key, DateTime defaultValue)
    {
        if (!long.TryParse(Find(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value))
            return defaultValue;
        try
        {
            return DateTime.FromBinary(value);
        }
        catch (ArgumentException)
        {
            return defaultValue;
        }
    }

    public IReadOnlyList<string> GetList(string key)
    {
        try
        {
            return Find(key) is { } text ? JsonSerializer.Deserialize<List<string>>(text) ?? [] : [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    private string? Find(string key) => profile?.CustomProfileData.GetValueOrDefault(key);
}
