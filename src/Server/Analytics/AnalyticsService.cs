using System.Text.Json;
using System.Text.Json.Serialization;
using Google.Protobuf;
using Harborside.Protocol;

namespace Harborside.Server;

/// <summary>
/// Stores what games report in tables of the <see cref="ReportDatabase"/>, to be read with SQL: <c>figures</c> for analytics events,
/// <c>consents</c> for the players' consent to analytics, <c>reports</c> for errors and hangs. The file <c>figures.json</c> in the data
/// folder can change how often and how much games send.
/// </summary>
public sealed class AnalyticsService : IService
{
    private const int MaxBatchBytes = 1 << 20;
    private const int MaxReportLength = 60_000;

    // Twice as much as the game sends.
    private const int MaxConsentLength = 500;

    // Counts towards the upload quota of the network that sends a consent, because consents aren't deleted to make room for new ones.
    // The default quota allows about 2,000 a month.
    private const long BytesPerConsent = 256 << 10;

    private const string DefaultProperties = """{"sendIntervalSeconds": 10, "maxQueueLength": 1000, "chunkSize": 100}""";

    private static readonly JsonSerializerOptions AllowNaNAndInfinity = new() { NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals };

    // Events wait while old ones are deleted. They must not take the places of large requests, or players couldn't save meanwhile.
    private readonly ConcurrencyLimiter _eventsLimiter = new(atOnce: 16, ofEach: 4);

    private readonly ReportDatabase _reports;
    private readonly UploadQuotaTable _uploadQuota;
    private readonly long _maxConsentBytes;
    private readonly string _propertiesFile;

    public AnalyticsService(GameHost host)
    {
        (_reports, _uploadQuota) = (host.Reports, new UploadQuotaTable(host));
        _reports.Add(
            "figures",
            ["figures", "reports"],
            """
            CREATE TABLE figures (
                received INTEGER NOT NULL, time INTEGER NOT NULL, name TEXT NOT NULL, player TEXT NOT NULL,
                parameters TEXT NOT NULL, user TEXT NOT NULL, device TEXT NOT NULL, app TEXT NOT NULL)
            """,
            "CREATE TABLE reports (received INTEGER NOT NULL, kind TEXT NOT NULL, version TEXT NOT NULL, screens TEXT NOT NULL, text TEXT NOT NULL)",
            "ALTER TABLE reports ADD COLUMN machine TEXT NOT NULL DEFAULT ''");
        _reports.AddWithoutEviction(
            "consents",
            ["consents"],
            "CREATE TABLE consents (received INTEGER NOT NULL, answered INTEGER NOT NULL, given INTEGER NOT NULL, install TEXT NOT NULL, ids TEXT NOT NULL)",
            "ALTER TABLE consents ADD COLUMN terms INTEGER NOT NULL DEFAULT 0");
        _reports.Database.Upgrade(
            "consent bytes",
            [TableLimit.LimitedElsewhere("consent_bytes")],
            """
            CREATE TABLE consent_bytes (total INTEGER NOT NULL);
            INSERT INTO consent_bytes SELECT coalesce(sum(length(CAST(install || ids AS BLOB)) + 100), 0) FROM consents;
            CREATE TRIGGER consents_grow AFTER INSERT ON consents BEGIN
                UPDATE consent_bytes SET total = total + length(CAST(NEW.install || NEW.ids AS BLOB)) + 100;
            END;
            CREATE TRIGGER consents_shrink AFTER DELETE ON consents BEGIN
                UPDATE consent_bytes SET total = total - length(CAST(OLD.install || OLD.ids AS BLOB)) - 100;
            END
            """);

        // The rest of the file is for error reports and analytics, where the oldest rows are deleted when it is full.
        _maxConsentBytes = host.Options.MaxReportBytes / 4;
        _propertiesFile = Path.Combine(host.Options.DataFolder, "figures.json");
    }

    public IEnumerable<Route> Routes =>
    [
        Route.ForAnyone("/get_properties", _ => Response.Text(File.Exists(_propertiesFile) ? File.ReadAllText(_propertiesFile) : DefaultProperties)),
        Route.ForAnyone("/events", KeepEvents) with { TakesBytes = true, MaxBodyBytes = MaxBatchBytes, Limiter = _eventsLimiter },
        Route.ForAnyone("/consent/", KeepConsent),
        Route.ForAnyone("/error.php", KeepError) with { MaxBodyBytes = MaxReportLength },
        Route.ForAnyone("/anr.php", KeepHang) with { MaxBodyBytes = MaxReportLength },
    ];

    private object KeepEvents(Request request)
    {
        IReadOnlyList<AnalyticsEvent> events;
        try
        {
            events = AnalyticsFormat.Read(request.Bytes);
        }
        catch (InvalidProtocolBufferException exception)
        {
            throw new RequestRefusedException(TavrinAPIResponseCode.BadRequest, exception.Message);
        }
        return _reports.Store(request, "figures", [.. events.Select(object[] (reported) =>
        [
            reported.Timestamp / 1_000_000, reported.Name, reported.User.GetValueOrDefault("lichen_id") as string ?? "", Write(reported.Parameters),
            Write(reported.User), Write(reported.Device), Write(reported.App),
        ])]);

        static string Write(IReadOnlyDictionary<string, object> values) => JsonSerializer.Serialize(values, AllowNaNAndInfinity);
    }

    private object KeepConsent(Request request)
    {
        var consent = request.GetJson<Consent>("data", MaxConsentLength);

        // The game sends the consent again later.
        if (_reports.Database.Read("SELECT total FROM consent_bytes", row => row.GetInt64(0)).Single() > _maxConsentBytes)
            return Response.InsufficientStorage;
        _uploadQuota.Add(request.Caller, BytesPerConsent, request.Now, "consents ");
        return _reports.Store(
            request,
            "consents",
            [
                (long)consent.TimeAnswered, consent.ConsentGiven ? 1L : 0L, consent.InstallId, JsonSerializer.Serialize(consent.Ids, Router.Json),
                (long)consent.TimeTermsAccepted,
            ]);
    }

    private Response KeepError(Request request) => Keep(
        request, request.GetText("log"), request.GetText("game_version"), request.GetOptionalText("screen_breadcrumb_trail", 2000),
        request.GetText("stacktrace", MaxReportLength),
        string.Join(", ", ((string[])["version_release", "manufacturer", "opengl_details", "screen_width", "screen_height"])
            .Select(field => request.GetOptionalText(field, 1000)).Where(fact => fact != "")));

    private Response KeepHang(Request request) => Keep(request, "hang", "", "", request.GetText("data", MaxReportLength), machine: "");

    private Response Keep(Request request, string kind, string version, string screens, string text, string machine) =>
        _reports.Store(request, "reports", [kind, version, screens, text, machine]);

    private sealed record Consent
    {
        public required string InstallId { get; init; }

        public required bool ConsentGiven { get; init; }

        public required uint TimeAnswered { get; init; }

        public uint TimeTermsAccepted { get; init; }

        public Dictionary<string, string> Ids { get; init; } = [];
    }
}
