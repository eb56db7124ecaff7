using System.Globalization;
using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace Harborside.Server;

/// <summary>One request as the services see it. Whatever it lacks, or has in excess, refuses it.</summary>
public sealed class Request(HttpContext context, Caller caller, IFormCollection form, string path, string userId, DateTimeOffset now)
{
    private const int LongestWord = 200, LongestList = 20_000;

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
            throw new Refusal(TavrinAPIResponseCode.BadRequest, $"{field} is missing");
        return text.Length <= longest ? text : throw new Refusal(TavrinAPIResponseCode.BadRequest, $"{field} is too long");
    }

    /// <summary>The text, or "" when the field is missing.</summary>
    public string GetOptionalText(string field, int longest = LongestWord) => form.ContainsKey(field) ? GetText(field, longest) : "";

    public long GetNumber(string field, long least = 0, long most = int.MaxValue) =>
        long.TryParse(GetText(field), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
        && number >= least && number <= most
            ? number
            : throw new Refusal(TavrinAPIResponseCode.BadRequest, $"{field} is no number from {least} to {most}");

    /// <summary>A list of texts that travels as JSON. A field that is missing has none.</summary>
    public List<string> GetTexts(string field, int longest = LongestList) =>
        Parse<List<string?>>(field, longest) is var texts && !texts.Contains(null) ? texts.ConvertAll(text => text!) : throw MakesNoSense(field);

    /// <summary>A map from text to text that travels as JSON.</summary>
    public Dictionary<string, string> GetMap(string field, int longest = LongestList) =>
        Parse<Dictionary<string, string?>>(field, longest) is var map && !map.ContainsValue(null) ? map.ToDictionary(entry => entry.Key, entry => entry.Value!) : throw MakesNoSense(field);

    /// <summary>A value of the address, behind its question mark.</summary>
    public string GetQuery(string name) => context.Request.Query[name].ToString();

    private static Refusal MakesNoSense(string field) => new(TavrinAPIResponseCode.BadRequest, $"{field} makes no sense");

    // A missing field is an empty collection.
    private T Parse<T>(string field, int longest)
        where T : class, new()
    {
        if (!form.ContainsKey(field))
            return new T();
        try
        {
            return JsonSerializer.Deserialize<T>(GetText(field, longest)) ?? throw MakesNoSense(field);
        }
        catch (JsonException)
        {
            throw MakesNoSense(field);
        }
    }
}
