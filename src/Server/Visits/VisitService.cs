namespace Harborside.Server;

/// <summary>Stores the islands of players for their visitors, and counts visits and likes.</summary>
public sealed class VisitService(GameHost host) : IService
{
    private readonly VisitsTable _visits = new(host.Database);

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("visiting/v1/updateVisitingData", Update) with { MaxBodyBytes = SaveService.MaxFormBytes },
        Route.ForPlayer("visiting/v1/getVisitingData", Get),
        Route.ForPlayer("visiting/v1/addLike", request => Count(request, hasLiked: true)),
        Route.ForPlayer("visiting/v1/addUniqueVisit", request => Count(request, hasLiked: false)),
    ];

    private object Update(Request request)
    {
        var islands = Unpack(request.GetText("visitingDataBlob", SaveService.MaxSaveLength));
        var data = new TavrinVisitingData
        {
            GameVersion = request.GetText("gameVersion"),
            DataVersion = request.Form.ContainsKey("dataVersion") ? (int)request.GetNumber("dataVersion") : 0,
            SaveGuid = request.GetText("saveGuid"),
        };
        _visits.Set(request.UserId, data, islands);
        var profileData = request.GetMap("optionalCustomProfileDataJson");
        profileData[VisitingGameProfileData.DataVersionKey] = $"{data.DataVersion}";
        host.Get<ProfileService>().AddData(request, profileData);
        return new TavrinBaseAPIResponse();
    }

    private object Get(Request request)
    {
        var user = request.GetText("userId");
        var keys = request.GetTexts("optionalCustomProfileKeysJson");
        var profile = host.Get<ProfileService>().Find(user);
        return profile != null && (NeighbourTowns.Find(user, profile.PlayerLevel) ?? _visits.Find(user)) is { } data
            ? new TavrinGetVisitingDataResponse { VisitingData = data, GameProfile = ProfileService.Pick(profile, keys) }
            : throw new RequestRefusedException(TavrinAPIResponseCode.Visiting_GetVisitingDataError, "This player has no islands to visit yet");
    }

    // Each visitor counts once.
    private object Count(Request request, bool hasLiked)
    {
        if (host.Get<AccountService>().FindPlayer(request.GetText("userId")) is not { } user || user == request.UserId)
        {
            throw new RequestRefusedException(
                hasLiked ? TavrinAPIResponseCode.Visiting_AddLikeError : TavrinAPIResponseCode.Visiting_AddUniqueVisitError,
                "Only visits to other players are counted");
        }
        var (visits, likes) = _visits.AddVisitor(user, request.UserId, hasLiked);
        host.Get<ProfileService>().SetVisits(user, visits, likes);
        return new TavrinVisitingGameProfileResponse { GameProfile = host.Get<ProfileService>().Find(user) };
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
            throw new RequestRefusedException(TavrinAPIResponseCode.Visiting_SetVisitingDataError, "visitingDataBlob is invalid");
        }
    }
}
