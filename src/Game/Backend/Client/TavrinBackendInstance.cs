namespace Harborside.Game.Backend;

/// <summary>The client of the backend, with a class for each group of requests.</summary>
public sealed class TavrinBackendInstance
{
    /// <summary>The version that is sent with saves. Change it only when older games can't read new saves.</summary>
    public const string GameVersion = "1.1.1";

    private const int CloudSavingVersion = 2;

    private readonly RoutineRunner _routineRunner = Routines.ServiceRoutineRunner.CreateRuntime("TavrinRoutineRunner");
    private readonly TavrinCredentialManager _credentials = new();
    private readonly TavrinWebservice _webservice;

    public TavrinBackendInstance()
    {
        var webservice = _webservice = new TavrinWebservice(_credentials, _routineRunner);
        AuthenticationAPI = new TavrinAuthenticationAPI(_credentials, webservice);
        UsersAPI = new TavrinUsersAPI(webservice, _credentials);
        CloudSavingAPI = new TavrinCloudSavingAPI(CloudSavingVersion, webservice, _credentials);
        GameFriendsAPI = new TavrinGameFriendsAPI(webservice);
        GameProfileAPI = new TavrinGameProfileAPI(webservice);
        VisitingAPI = new TavrinVisitingAPI(webservice);
        SimpleLeaderboardsAPI = new TavrinSimpleLeaderboardsAPI(webservice);
        TavrinEventLeaderboardsAPI = new TavrinEventLeaderboardsAPI(webservice);
    }

    public static string DefaultTavrinAPIUrl => ServerAddresses.Current.Backend;

    public TavrinAuthenticationAPI AuthenticationAPI { get; }

    public TavrinUsersAPI UsersAPI { get; }

    public TavrinCloudSavingAPI CloudSavingAPI { get; }

    public TavrinGameFriendsAPI GameFriendsAPI { get; }

    public TavrinGameProfileAPI GameProfileAPI { get; }

    public TavrinVisitingAPI VisitingAPI { get; }

    public TavrinSimpleLeaderboardsAPI SimpleLeaderboardsAPI { get; }

    public TavrinEventLeaderboardsAPI TavrinEventLeaderboardsAPI { get; }

    public bool IsAuthenticated => _credentials.IsAuthenticated;

    /// <summary>Whether a player is signed in, and has done that in the way to which this data belongs.</summary>
    public bool IsAuthenticatedWith<T>()
        where T : TavrinAuthenticationDataBase => IsAuthenticated && _credentials.CurrentAuthenticationData is T;

    /// <summary>Sets the time limit for requests that are sent from now on.</summary>
    public void OverrideWebRequestTimeout(int seconds) => _webservice.SetWebRequestTimeoutSeconds(seconds);

    /// <summary>Cancels all requests.</summary>
    public void Release() => _routineRunner.Release();
}
