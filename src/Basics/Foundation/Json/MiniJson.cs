using System.Text.Json;

namespace Harborside.Game.Foundation;

/// <summary>
/// Turns JSON text from a server into plain values: dictionaries in document order, lists, texts, booleans,
/// <see cref="long"/> for whole numbers and <see cref="double"/> for all others.
/// </summary>
internal static class MiniJson
{
    /// <exception cref="JsonException">The text isn't valid JSON, is nested too deeply or contains a number that is too large.</exception>
    public static object? Parse(string text)
    {
        // Texts with unpaired surrogates cause these two exceptions instead of a JsonException.
        try
        {
            using var document = JsonDocument.Parse(text);
            return ToValue(document.RootElement);
        }
        catch (Exception exception) when (exception is InvalidOperationException or ArgumentException)
        {
            throw new JsonException(exception.Message, exception);
        }
    }

    private static object? ToValue(JsonElement json) => json.ValueKind switch
    {
        JsonValueKind.Object => ToDictionary(json),
        JsonValueKind.Array => json.EnumerateArray().Select(ToValue).ToList(),
        JsonValueKind.String => json.GetString(),
        JsonValueKind.Number when json.TryGetInt64(out var whole) => whole,
        JsonValueKind.Number when json.TryGetDouble(out var number) && double.IsFinite(number) => number,
        JsonValueKind.Number => throw new JsonException($"Number out of range: {json.GetRawText()}"),
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        _ => null,
    };

    private static OrderedDictionary<string, object?> ToDictionary(JsonElement json)
    {
        var members = new OrderedDictionary<string, object?>();
        foreach (var member in json.EnumerateObject())
            members[member.Name] = ToValue(member.Value);
        return members;
    }
}
