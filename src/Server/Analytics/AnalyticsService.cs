using System.Text.Json;
using System.Text.Json.Serialization;
using Google.Protobuf;
using Microsoft.AspNetCore.Http;

namespace Harborside.Server;

/// <summary>
/// Stores what games report, to be read with SQL: analytics events, errors, hangs, and the players' consent to analytics. The file
/// <c>analytics.json</c> in the data folder can change how often and how much games send.
/// </summary>
public sealed class AnalyticsService(GameHost host) : IService
{
    private const int MaxReportLength = 60_000, MaxEventsBytes = 1 << 20;

    private const string DefaultProperties = """{"sendIntervalSeconds": 10, "maxQueueLength": 1000, "chunkSize": 100}""";

    private static readonly JsonSerializerOptions AllowNaNAndInfinity = new() { NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals };

    private readonly ReportsTables _reports = new(host.Database);
    private readonly string _propertiesFile = Path.Combine(host.Options.DataFolder, "analytics.json");

    public IEnumerable<Route> Routes =>
    [
        Route.ForAnyone("/get_properties", _ => Results.Text(File.Exists(_propertiesFile) ? File.ReadAllText(_propertiesFile) : DefaultProperties)),
        Route.ForAnyone("/events", KeepEvents) with { MaxBodyBytes = MaxEventsBytes },
        Route.ForAnyone("/consent/", KeepConsent),
        Route.ForAnyone("/v2/playstore/error.php", KeepError),
        Route.ForAnyone("/v2/playstore/anr.php", request => KeepReport(request, "hang", "", "", request.GetText("data", MaxReportLength), machine: "")),
    ];

    private object KeepEvents(Request request)
    {
        IReadOnlyList<TXAnalyticsEvent> events;
        try
        {
            events = TXAnalyticsContainer.Read(request.Bytes);
        }
        catch (Exception exception) when (exception is InvalidProtocolBufferException or InvalidDataException)
        {
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, exception.Message);
        }
        return _reports.Add(request, "analytics", [.. events.Select(object[] (reported) =>
        [
            reported.Timestamp / 1_000_000, reported.Name, reported.User.GetValueOrDefault("lichen_id") as string ?? "", Write(reported.Parameters),
            Write(reported.User), Write(reported.Device), Write(reported.App),
        ])]);

        static string Write(IReadOnlyDictionary<string, object> values) => JsonSerializer.Serialize(values, AllowNaNAndInfinity);
    }

    private object KeepConsent(Request request)
    {
        var consent = request.GetJson<Consent>("data");
        return _reports.Add(
            request,
            "consents",
            [
                (long)consent.TimeAnswered, consent.ConsentGiven ? 1L : 0L, consent.InstallId, JsonSerializer.Serialize(consent.Ids, RequestHandler.Json),
                (long)consent.TimeTermsAccepted,
            ]);
    }

    private IResult KeepError(Request request) => KeepReport(
        request, request.GetText("log"), request.GetText("game_version"), request.GetOptionalText("screen_breadcrumb_trail", 2000),
        request.GetText("stacktrace", MaxReportLength),
        string.Join(", ", ((string[])["version_release", "manufacturer", "opengl_details", "screen_width", "screen_height"])
            .Select(field => request.GetOptionalText(field, 1000)).Where(fact => fact != "")));

    private IResult KeepReport(Request request, string kind, string version, string screens, string text, string machine) =>
        _reports.Add(
            request, "reports", [kind, version, screens, text, machine, request.GetOptionalText("uid"), request.GetOptionalText("userId")]);

    private sealed record Consent
    {
        public required string InstallId { get; init; }

        public required bool ConsentGiven { get; init; }

        public required uint TimeAnswered { get; init; }

        public uint TimeTermsAccepted { get; init; }

        public Dictionary<string, string> Ids { get; init; } = [];
    }
}
