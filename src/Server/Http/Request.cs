using System.Globalization;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace Harborside.Server;

/// <summary>One request as the services see it. Whatever it lacks, or has in excess, refuses it.</summary>
public sealed class Request(HttpContext context, Caller caller, IFormCollection form, string path, string userId, DateTimeOffset now)
{
    private const int LongestWord = 200, LongestList = 20_000, MostWords = 1000;

    private static readonly JsonSerializerOptions NothingMissing = new() { RespectNullableAnnotations = true };

    /// <summary>What a route that takes bytes was sent.</summary>
    public byte[] Bytes { get; init; } = [];

    /// <summary>The account that asks; empty when the route needs none.</summary>
    public string UserId => userId;

    /// <summary>What proves it.</summary>
    public string Session => context.Request.Headers.Authorization.ToString()[Router.Bearer.Length..];

    /// <summary>
    /// The time by which the request is answered: the server's own, or, inside the game, the player's, so that a game whose clock
    /// was moved sees one world.
    /// </summary>
    public DateTimeOffset Now => now;

    /// <summary>What follows the path of the route.</summary>
    public string Path => path;

    public Caller Caller => caller;

    /// <param name="longest">How many characters are reasonable.</param>
    public string GetText(string field, int longest = LongestWord)
    {
        if (!form.TryGetValue(field, out var values) || values is not [{ } text])
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, $"{field} is missing");
        if (text.Length > longest)
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, $"{field} is too long");

        // No word has characters that nobody can see, and in an answer each of them takes six.
        return longest > LongestWord || !text.Any(char.IsControl) ? text : throw MakesNoSense(field);
    }

    /// <summary>The text, or "" when the field is missing.</summary>
    public string GetOptionalText(string field, int longest = LongestWord) => form.ContainsKey(field) ? GetText(field, longest) : "";

    public long GetNumber(string field, long least = 0, long most = int.MaxValue) =>
        long.TryParse(GetText(field), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
        && number >= least && number <= most
            ? number
            : throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, $"{field} is no number from {least} to {most}");

    /// <summary>A list of texts that travels as JSON. A field that is missing has none.</summary>
    public List<string> GetTexts(string field) =>
        GetOptionalJson<List<string?>>(field) is var texts && !texts.Contains(null) ? texts.ConvertAll(text => text!) : throw MakesNoSense(field);

    /// <summary>A map from text to text that travels as JSON. A field that is missing has none.</summary>
    public Dictionary<string, string> GetMap(string field) =>
        GetOptionalJson<Dictionary<string, string?>>(field) is var map && !map.ContainsValue(null)
            ? map.ToDictionary(entry => entry.Key, entry => entry.Value!)
            : throw MakesNoSense(field);

    /// <summary>Whatever else travels as JSON.</summary>
    public T GetJson<T>(string field, int longest = LongestList)
    {
        var json = Encoding.UTF8.GetBytes(GetText(field, longest));
        try
        {
            return HasManyWords(json)
                ? throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, $"{field} has too many entries")
                : JsonSerializer.Deserialize<T>(json, NothingMissing) ?? throw MakesNoSense(field);
        }
        catch (JsonException)
        {
            throw MakesNoSense(field);
        }
    }

    /// <summary>A value of the address, behind its question mark.</summary>
    public string GetQuery(string name) => context.Request.Query[name].ToString();

    private static RequestRefusedException MakesNoSense(string field) => new(TavrinAPIResponseCode.BadRequest, $"{field} makes no sense");

    // An object takes far more room than the two letters that may stand for it, so they are counted first.
    private static bool HasManyWords(ReadOnlySpan<byte> json)
    {
        var reader = new Utf8JsonReader(json);
        var words = 0;
        while (words <= MostWords && reader.Read())
            words++;
        return words > MostWords;
    }

    private T GetOptionalJson<T>(string field)
        where T : new() =>
        form.ContainsKey(field) ? GetJson<T>(field) : new T();
}
