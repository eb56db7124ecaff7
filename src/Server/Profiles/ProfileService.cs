namespace Harborside.Server;

/// <summary>Stores what players and the game tell others about a player: level, avatar and other profile data.</summary>
public sealed class ProfileService(GameHost host) : IService
{
    private const int MaxUsers = 100, MaxProfileLength = 10_000, MaxLevel = 1000;
    private const string VisitsKey = "UniqueVisits", LikesKey = "LikeAmount";

    private readonly ProfilesTable _profiles = new(host.Database);

    // How often the players of one customer count as active. Games change the profile a few times an hour. Without this limit, somebody with thirty
    // accounts could fill the friend suggestions of all other players.
    private readonly TokenBucket _activity = new(atOnce: 5, perSecond: 5 / TimeSpan.FromHours(1).TotalSeconds);

    public IEnumerable<Route> Routes =>
    [
        Route.ForPlayer("gameprofile/v1/updateProfileData", Update),
        Route.ForPlayer("gameprofile/v1/getProfileData", request =>
            Find(request.GetText("userId"), request.UserId) is { } profile
                ? new GetGameProfileDataResponse { GameProfile = Pick(profile, GetKeys(request)) }
                : throw new RequestRefusedException(TavrinAPIResponseCode.GameProfileNotFound, "There is no such player")),
        Route.ForPlayer("gameprofile/v1/getProfileDataForUsers", GetForUsers),
    ];

    /// <summary>The profile of a player, also of a simulated one. Null if there is no such player.</summary>
    /// <param name="asker">The player who requests the profile. The level of some neighbours depends on theirs.</param>
    /// <param name="isInList">Whether the response contains many profiles. Then very long profile data is left out.</param>
    public TavrinGameProfile? Find(string user, string asker, bool isInList = false)
    {
        if (Neighbour.Find(user) is { } neighbour)
            return neighbour.ToProfile(GetLevel(asker));
        if (((isInList ? _profiles.FindForList(user) : _profiles.Find(user)) ?? LeaderboardBots.FindProfile(user)) is { } profile)
            return profile;
        return host.Get<AccountService>().Accounts.Find(user) is { } account
            ? new TavrinGameProfile { UserId = user, DisplayName = account.DisplayName, PlayerLevel = 1 }
            : null;
    }

    public int GetLevel(string user) => _profiles.FindLevel(user) ?? 1;

    /// <summary>The player's friend buildings, where visitors collect friend points.</summary>
    public IReadOnlyList<string> GetFriendBuildings(string user) =>
        _profiles.Find(user)?.CustomProfileData.GetValueOrDefault("GuestBuildings")?.Split(',', StringSplitOptions.RemoveEmptyEntries) ?? [];

    /// <summary>Players who were active lately. Those from the minimum up to, but not including, the maximum level come first.</summary>
    public IReadOnlyList<string> FindUsers(int minLevel, int maxLevel, int amount, DateTimeOffset now) =>
        _profiles.FindLatest(minLevel, maxLevel, amount, now);

    /// <summary>Adds data to the profile of the player who sends the request, which counts as activity of that player.</summary>
    public void AddData(Request request, IReadOnlyDictionary<string, string> data) => host.Database.Change(() =>
    {
        var known = Find(request.UserId, request.UserId)!;
        _profiles.Set(known with { CustomProfileData = Merge(known.CustomProfileData, data, []) }, GetActiveTime(request));
    });

    /// <summary>Sets how many players have visited and liked the player's islands. That doesn't count as activity of the player.</summary>
    public void SetVisits(string user, int visits, int likes) => host.Database.Change(() =>
    {
        if (_profiles.Find(user) is { } known)
            _profiles.SetData(user, new Dictionary<string, string>(known.CustomProfileData) { [VisitsKey] = $"{visits}", [LikesKey] = $"{likes}" });
    });

    /// <summary>The profile with only these keys of its custom data.</summary>
    internal static TavrinGameProfile Pick(TavrinGameProfile profile, IReadOnlyCollection<string> keys) => profile with
    {
        CustomProfileData = profile.CustomProfileData.Where(entry => keys.Contains(entry.Key)).ToDictionary(),
    };

    private object Update(Request request)
    {
        var data = request.GetMap("customDataJSON");
        var removed = request.GetTexts("removeKeysJSON");
        var level = (int)request.GetNumber("playerLevel", min: 0, max: MaxLevel);
        host.Database.Change(() =>
        {
            host.Get<AccountService>().RefuseIfLinked(request.UserId);
            var known = _profiles.Find(request.UserId)?.CustomProfileData ?? new Dictionary<string, string>();

            // The name always comes from the account, not from the request.
            _profiles.Set(
                new TavrinGameProfile
                {
                    UserId = request.UserId,
                    DisplayName = host.Get<AccountService>().GetDisplayName(request.UserId),
                    PlayerLevel = level,
                    CustomProfileData = Merge(known, data, removed),
                },
                GetActiveTime(request));
        });
        return new TavrinBaseAPIResponse();
    }

    // Returns null if the request doesn't count as activity. Only the largest network of the caller is limited, because one customer can have all of it.
    private long? GetActiveTime(Request request)
    {
        var customer = request.Caller with { Groups = [.. request.Caller.Groups.TakeLast(1).Select(network => network with { Share = 1 })] };
        return _activity.TryTake(customer) ? request.Now.ToUnixTimeSeconds() : null;
    }

    private object GetForUsers(Request request)
    {
        var keys = GetKeys(request);
        return new GetGameProfileDataForUsersResponse
        {
            GameProfiles =
            [
                .. request.GetTexts("userIdsJSON").Distinct().Take(MaxUsers)
                    .Select(user => Find(user, request.UserId, isInList: true)).OfType<TavrinGameProfile>().Select(profile => Pick(profile, keys)),
            ],
        };
    }

    private static HashSet<string> GetKeys(Request request) => [.. request.GetTexts("customDataKeysJSON")];

    // Ignores the numbers of visits and likes, so that players can't change their own.
    private static Dictionary<string, string> Merge(
        IReadOnlyDictionary<string, string> known, IReadOnlyDictionary<string, string> added, IReadOnlyCollection<string> removed)
    {
        string[] counts = [VisitsKey, LikesKey];
        var merged = new Dictionary<string, string>(known);
        foreach (var (key, value) in added.ExceptBy(counts, entry => entry.Key))
            merged[key] = value;
        foreach (var key in removed.Except(counts))
            merged.Remove(key);
        return merged.Sum(entry => entry.Key.Length + entry.Value.Length) <= MaxProfileLength
            ? merged
            : throw new RequestRefusedException(TavrinAPIResponseCode.GameProfile_UpdateProfileError, "The profile is too long");
    }
}
