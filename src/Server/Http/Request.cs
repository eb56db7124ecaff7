using System.Globalization;
using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace Harborside.Server;

/// <summary>A request as services see it. Fields that are missing, invalid or too long refuse it.</summary>
public sealed record Request(IFormCollection Form)
{
    private const int MaxTextLength = 200, MaxListLength = 20_000;

    private static readonly JsonSerializerOptions RejectMissingValues = new() { RespectNullableAnnotations = true };

    /// <summary>The body, if it isn't a form.</summary>
    public byte[] Bytes { get; init; } = [];

    /// <summary>The account that is signed in; empty for routes that need none.</summary>
    public string UserId { get; init; } = "";

    /// <summary>The current time of the server. An embedded server uses that of the game, so that both agree after the player has changed the clock.</summary>
    public DateTimeOffset Now { get; init; }

    /// <summary>The rest of the path after that of the route, if the route handles everything below its path.</summary>
    public string Path { get; init; } = "";

    /// <param name="maxLength">The maximum number of characters.</param>
    public string GetText(string field, int maxLength = MaxTextLength)
    {
        if (!Form.TryGetValue(field, out var values) || values is not [{ } text])
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, $"{field} is missing");
        if (text.Length > maxLength)
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, $"{field} is too long");
        return maxLength > MaxTextLength || !text.Any(IsInvalid) ? text : throw CreateInvalidField(field);
    }

    /// <summary>The text, or "" when the field is missing.</summary>
    public string GetOptionalText(string field, int maxLength = MaxTextLength) => Form.ContainsKey(field) ? GetText(field, maxLength) : "";

    public long GetNumber(string field, long min = 0, long max = int.MaxValue) =>
        long.TryParse(GetText(field), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
        && number >= min && number <= max
            ? number
            : throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, $"{field} is no number from {min} to {max}");

    /// <summary>A list of texts in JSON; empty if the field is missing.</summary>
    public List<string> GetTexts(string field) =>
        GetOptionalJson<List<string?>>(field) is var texts && !texts.Contains(null) ? texts.ConvertAll(text => text!) : throw CreateInvalidField(field);

    /// <summary>A JSON object whose values are texts; empty if the field is missing.</summary>
    public Dictionary<string, string> GetMap(string field) =>
        GetOptionalJson<Dictionary<string, string?>>(field) is var map && !map.ContainsValue(null)
            ? map.ToDictionary(entry => entry.Key, entry => entry.Value!)
            : throw CreateInvalidField(field);

    /// <summary>Any other value in JSON.</summary>
    public T GetJson<T>(string field, int maxLength = MaxListLength)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(GetText(field, maxLength), RejectMissingValues) ?? throw CreateInvalidField(field);
        }
        catch (JsonException)
        {
            throw CreateInvalidField(field);
        }
    }

    private static bool IsInvalid(char letter) => char.GetUnicodeCategory(letter) is UnicodeCategory.Control or UnicodeCategory.OtherNotAssigned;

    private static RequestRefusedException CreateInvalidField(string field) => new(TavrinAPIResponseCode.BadRequest, $"{field} is invalid");

    private T GetOptionalJson<T>(string field)
        where T : new() =>
        Form.ContainsKey(field) ? GetJson<T>(field) : new T();
}
