using System.Text.Json;

namespace Harborside.Game.Foundation;

/// <summary>
/// Turns JSON text from a server into plain values: dictionaries in document order, lists, texts, booleans,
/// <see cref="long"/> for whole numbers and <see cref="double"/> for all others.
/// </summary>
internal static class MiniJson
{
    /// <exception cref="JsonException">The text is no JSON, nested too deeply or holds a value that can't be represented.</exception>
    public static object? Parse(string text)
    {
        // Texts with half a character are refused with errors of their own.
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
