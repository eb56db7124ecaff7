using System.Text.Json;
using Google.Protobuf;
using Harborside.Protocol;

namespace Harborside.Server;

/// <summary>
/// Keeps what games report in tables that are read with SQL: <c>figures</c> for what players do, <c>reports</c> for errors and hangs.
/// </summary>
public sealed class FiguresService : IService
{
    private const int LongestBatch = 1 << 20;
    private const int LongestReport = 60_000;

    private readonly Database _database;

    public FiguresService(GameHost host)
    {
        _database = host.Database;
        _database.Upgrade(
            "figures",
            """
            CREATE TABLE figures (
                received INTEGER NOT NULL, time INTEGER NOT NULL, name TEXT NOT NULL, player TEXT NOT NULL,
                parameters TEXT NOT NULL, user TEXT NOT NULL, device TEXT NOT NULL, app TEXT NOT NULL)
            """,
            "CREATE TABLE reports (received INTEGER NOT NULL, kind TEXT NOT NULL, version TEXT NOT NULL, screens TEXT NOT NULL, text TEXT NOT NULL)");
    }

    public IEnumerable<Route> Routes =>
    [
        Route.ForAnyone("/events", KeepEvents) with { TakesBytes = true, LongestBody = LongestBatch },
        Route.ForAnyone("/error.php", KeepError) with { LongestBody = LongestReport },
        Route.ForAnyone("/anr.php", KeepHang) with { LongestBody = LongestReport },
    ];

    private object KeepEvents(Request request)
    {
        IReadOnlyList<FigureEvent> events;
        try
        {
            events = FigureFormat.Read(request.Bytes);
        }
        catch (InvalidProtocolBufferException exception)
        {
            throw new Refusal(TavrinAPIResponseCode.BadRequest, exception.Message);
        }
        _database.Change(() =>
        {
            foreach (var figure in events)
            {
                _database.Write(
                    "INSERT INTO figures VALUES ($1, $2, $3, $4, $5, $6, $7, $8)", request.Now.ToUnixTimeSeconds(), figure.Timestamp / 1_000_000,
                    figure.Name, figure.User.GetValueOrDefault("lichen_id") as string ?? "", Write(figure.Parameters), Write(figure.User),
                    Write(figure.Device), Write(figure.App));
            }
        });
        return Answer.Text("");

        static string Write(IReadOnlyDictionary<string, object> values) => JsonSerializer.Serialize(values);
    }

    private Answer KeepError(Request request) => Keep(
        request, request.GetText("log"), request.GetText("game_version"), request.GetOptionalText("screen_breadcrumb_trail", 2000),
        request.GetText("stacktrace", LongestReport));

    private Answer KeepHang(Request request) => Keep(request, "hang", "", "", request.GetText("data", LongestReport));

    private Answer Keep(Request request, string kind, string version, string screens, string text)
    {
        _database.Write("INSERT INTO reports VALUES ($1, $2, $3, $4, $5)", request.Now.ToUnixTimeSeconds(), kind, version, screens, text);
        return Answer.Text("");
    }
}
