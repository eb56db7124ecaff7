namespace Harborside.Server;

/// <summary>Stores what players and the game tell others about a player: level, avatar and other profile data.</summary>
public sealed class ProfileService(GameHost host) : IService
{
    private const int MaxUsers = 100, MaxProfileLength = 10_000, MaxLevel = 1000;

    private readonly ProfilesTable _profiles = new(host.Database);

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("gameprofile/v1/updateProfileData", request =>
        {
            var (level, removed) = ((int)request.GetNumber("playerLevel", min: 0, max: MaxLevel), request.GetTexts("removeKeysJSON"));
            Update(request, level, request.GetMap("customDataJSON"), removed);
            return new TavrinBaseAPIResponse();
        }),
        Route.ForPlayer("gameprofile/v1/getProfileData", request =>
            Find(request.GetText("userId")) is { } profile
                ? new GetGameProfileDataResponse { GameProfile = Pick(profile, GetKeys(request)) }
                : throw new RequestRefusedException(TavrinAPIResponseCode.GameProfileNotFound, "There is no such player")),
        Route.ForPlayer("gameprofile/v1/getProfileDataForUsers", request => new GetGameProfileDataForUsersResponse
        {
            GameProfiles =
            [
                .. request.GetTexts("userIdsJSON").Distinct().Take(MaxUsers)
                    .Select(Find).OfType<TavrinGameProfile>().Select(profile => Pick(profile, GetKeys(request))),
            ],
        }),
    ];

    /// <summary>The profile of a player; null if there is no such player.</summary>
    public TavrinGameProfile? Find(string user) => _profiles.Find(user);

    /// <summary>Sets the level of the player who sends the request.</summary>
    public void SetLevel(Request request, int level) => Update(request, level, new Dictionary<string, string>(), []);

    /// <summary>The player's friend buildings, where visitors collect friend points.</summary>
    public IReadOnlyList<string> GetFriendBuildings(string user) =>
        _profiles.Find(user)?.CustomProfileData.GetValueOrDefault("GuestBuildings")?.Split(',', StringSplitOptions.RemoveEmptyEntries) ?? [];

    /// <inheritdoc cref="ProfilesTable.FindLatest"/>
    public IReadOnlyList<string> FindUsers(int minLevel, int maxLevel, int amount) => _profiles.FindLatest(minLevel, maxLevel, amount);

    /// <summary>Adds data to the profile of the player who sends the request.</summary>
    public void AddData(Request request, IReadOnlyDictionary<string, string> data) => Update(request, Find(request.UserId)!.PlayerLevel, data, []);

    /// <summary>Sets how many players have visited and liked the player's islands.</summary>
    public void SetVisits(string user, int visits, int likes) => _profiles.SetData(
        user, new Dictionary<string, string>(_profiles.Find(user)!.CustomProfileData)
        {
            [VisitingGameProfileData.VisitsKey] = $"{visits}",
            [VisitingGameProfileData.LikesKey] = $"{likes}",
        });

    /// <summary>The profile with only these keys of its custom data.</summary>
    internal static TavrinGameProfile Pick(TavrinGameProfile profile, IReadOnlyCollection<string> keys) => profile with
    {
        CustomProfileData = profile.CustomProfileData.Where(entry => keys.Contains(entry.Key)).ToDictionary(),
    };

    private static List<string> GetKeys(Request request) => request.GetTexts("customDataKeysJSON");

    // Ignores the numbers of visits and likes, so that players can't change their own.
    private void Update(Request request, int level, IReadOnlyDictionary<string, string> added, IReadOnlyCollection<string> removed)
    {
        string[] counts = [VisitingGameProfileData.VisitsKey, VisitingGameProfileData.LikesKey];
        var data = new Dictionary<string, string>(_profiles.Find(request.UserId)!.CustomProfileData);
        foreach (var (key, value) in added.ExceptBy(counts, entry => entry.Key))
            data[key] = value;
        foreach (var key in removed.Except(counts))
            data.Remove(key);
        if (data.Sum(entry => entry.Key.Length + entry.Value.Length) > MaxProfileLength)
            throw new RequestRefusedException(TavrinAPIResponseCode.GameProfile_UpdateProfileError, "The profile is too long");
        _profiles.Set(request.UserId, level, data, request.Now);
        host.Get<NeighbourService>().LevelUp(level);
    }
}
