using Microsoft.AspNetCore.Http;

namespace Harborside.Server;

/// <summary>The tables for what games report, such as analytics events and errors.</summary>
internal sealed class ReportsTables(Database database)
{
    private static readonly TimeSpan Lifetime = TimeSpan.FromDays(90);

    /// <summary>Adds rows to a table, and returns an empty response.</summary>
    /// <param name="rows">The values of each row, without "expires".</param>
    public IResult Add(Request request, string table, params IReadOnlyList<object[]> rows)
    {
        database.RequireSpaceForStrangers();
        database.Change(() =>
        {
            foreach (var row in rows)
            {
                database.Write(
                    $"INSERT INTO {table} VALUES ($1, {string.Join(", ", row.Select((_, index) => $"${index + 2}"))})",
                    [(request.Now + Lifetime).ToUnixTimeSeconds(), .. row]);
            }
        });
        return Results.Text("");
    }
}
