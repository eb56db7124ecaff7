using System.Globalization;
using System.Net;
using Microsoft.AspNetCore.Http;

namespace Harborside.Server;

/// <summary>One request as the services see it. Whatever it lacks, or has in excess, refuses it.</summary>
public sealed class Request(HttpContext context, IFormCollection form, string path, string userId, DateTimeOffset now)
{
    private const int LongestWord = 200;

    /// <summary>The account that asks; empty when the route needs none.</summary>
    public string UserId => userId;

    /// <summary>
    /// The time by which the request is answered: the server's own, or, inside the game, the player's, so that a game whose clock
    /// was moved sees one world.
    /// </summary>
    public DateTimeOffset Now => now;

    /// <summary>What follows the path of the route.</summary>
    public string Path => path;

    public IPAddress Caller => context.Connection.RemoteIpAddress ?? IPAddress.None;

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

    /// <summary>A value of the address, behind its question mark.</summary>
    public string GetQuery(string name) => context.Request.Query[name].ToString();
}
