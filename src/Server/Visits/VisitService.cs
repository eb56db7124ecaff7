namespace Harborside.Server;

/// <summary>Shows players each other's islands.</summary>
public sealed class VisitService(GameHost host) : IService
{
    private const int LongestPayload = 3 << 20, LongestBody = 4 << 20;

    private readonly VisitsTable _visits = new(host.Database);

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("visiting/v1/updateVisitingData", Update) with { LongestBody = LongestBody },
        Route.ForPlayer("visiting/v1/getVisitingData", Get),
    ];

    private object Update(Request request)
    {
        var islands = Unpack(request.GetText("visitingDataBlob", LongestPayload));
        var data = new TavrinVisitingData
        {
            GameVersion = request.GetText("gameVersion"),
            DataVersion = (int)request.GetNumber("dataVersion"),
            SaveGuid = request.GetText("saveGuid"),
        };
        var told = request.GetMap("optionalCustomProfileDataJson");
        host.Database.Change(() =>
        {
            _visits.Set(request.UserId, data, islands);
            if (told.Count > 0)
                host.Get<ProfileService>().Tell(request.UserId, told, request.Now);
        });
        return new TavrinBaseAPIResponse();
    }

    private object Get(Request request)
    {
        var user = request.GetText("userId");
        var keys = request.GetTexts("optionalCustomProfileKeysJson");
        var profile = host.Get<ProfileService>().Find(user, request.UserId);
        return profile != null && (NeighbourTowns.Find(user, profile.PlayerLevel) ?? _visits.Find(user)) is { } data
            ? new TavrinGetVisitingDataResponse { VisitingData = data, GameProfile = ProfileService.Pick(profile, keys) }
            : throw new Refusal(TavrinAPIResponseCode.Visiting_GetVisitingDataError, "There is nothing to be seen yet");
    }

    private static byte[] Unpack(string payload)
    {
        try
        {
            var islands = Convert.FromBase64String(payload);
            TavrinStringCompression.Measure(islands);
            return islands;
        }
        catch (Exception exception) when (exception is FormatException or InvalidDataException)
        {
            throw new Refusal(TavrinAPIResponseCode.Visiting_SetVisitingDataError, "These are no islands");
        }
    }
}
