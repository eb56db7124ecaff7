using System.Reflection;
using Harborside.Game.Backend;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>Operations of the game's client for the backend, on a real server.</summary>
public sealed class ServerOperationsTests : IDisposable
{
    private readonly BackendTestClient _client = new();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Accepting_a_friend_request_or_ending_a_friendship_twice_succeeds_both_times()
    {
        var friends = new TavrinGameFriendsAPI(_client.Webservice);
        var wilma = _client.SignUp("Wilma").UserId;
        var theo = _client.SignUp("Theo").UserId;
        _client.Send<SendGameFriendRequestResponse>((onSuccess, onError) => friends.SendFriendRequestToUserId(wilma, onSuccess, onError));
        _client.SignIn("Wilma");
        for (var time = 0; time < 2; time++)
        {
            var (response, code) = _client.Send<AcceptGameFriendRequestResponse>((onSuccess, onError) => friends.AcceptFriendRequest(theo, onSuccess, onError));
            Assert.Equal((TavrinAPIResponseCode.GameFriendRequestAccepted, theo), (code, response?.GameFriend?.UserId));
        }
        for (var time = 0; time < 2; time++)
        {
            var (response, code) = _client.Send<DeleteGameFriendResponse>((onSuccess, onError) => friends.DeleteFriend(theo, onSuccess, onError));
            Assert.Equal((TavrinAPIResponseCode.GameFriendsFriendDeleted, theo), (code, response?.DeletedFriendUserId));
        }
    }

    [Fact]
    public void Visits_and_likes_of_the_same_visitor_are_counted_once_and_players_cannot_change_their_own()
    {
        var (visiting, profiles) = (new TavrinVisitingAPI(_client.Webservice), new TavrinGameProfileAPI(_client.Webservice));
        var wilma = _client.SignUp("Wilma").UserId;
        UpdateProfile(new StringDictionaryBuilder());
        Assert.Equal(TavrinAPIResponseCode.Visiting_AddLikeError, Send(visiting.AddLike).Code);
        foreach (var visitor in (string[])["Theo", "Salome"])
        {
            _client.SignUp(visitor);
            Send(visiting.AddUniqueVisit);
            Send(visiting.AddUniqueVisit);
        }
        Send(visiting.AddLike);
        AssertCounts(Send(visiting.AddLike).Response!.GameProfile);

        _client.SignIn("Wilma");
        var invented = new StringDictionaryBuilder().SetLong("UniqueVisits", 1000).SetLong("LikeAmount", 1000);
        UpdateProfile(invented);
        _client.Send<TavrinBaseAPIResponse>((onSuccess, onError) => visiting.PushVisitingData(1, "town", () => "islands", invented, onSuccess, onError));
        AssertCounts(_client.Send<GetGameProfileDataResponse>((onSuccess, onError) =>
            profiles.GetProfileData(wilma, ["UniqueVisits", "LikeAmount"], onSuccess, onError)).Response!.GameProfile);

        void UpdateProfile(StringDictionaryBuilder data) => Assert.Equal(
            TavrinAPIResponseCode.OK,
            _client.Send<TavrinBaseAPIResponse>((onSuccess, onError) => profiles.UpdateGameProfile("Wilma", 3, data, onSuccess, onError)).Code);

        static void AssertCounts(TavrinGameProfile? profile)
        {
            var data = new ProfileData(profile);
            Assert.Equal((2, 1), (data.GetInt("UniqueVisits", 0), data.GetInt("LikeAmount", 0)));
        }

        (TavrinVisitingGameProfileResponse? Response, TavrinAPIResponseCode Code) Send(
            Action<string, Action<TavrinVisitingGameProfileResponse>, Action<TavrinErrorResponse>> call) =>
            _client.Send<TavrinVisitingGameProfileResponse>((onSuccess, onError) => call(wilma, onSuccess, onError));
    }

    [Fact]
    public void Each_event_has_its_own_leaderboard()
    {
        var rankings = new TavrinEventLeaderboardsAPI(_client.Webservice);
        foreach (var (name, score) in (IEnumerable<(string, int)>)[("Wilma", 30), ("Theo", 50), ("Salome", 40)])
        {
            _client.SignUp(name);
            _client.Send<PostEventLeaderboardScoreResponse>((onSuccess, onError) => rankings.PostScore(7, score, eventId: 1, onSuccess, onError));
        }
        var last = _client.Send<PostEventLeaderboardScoreResponse>((onSuccess, onError) => rankings.PostScore(7, 1, eventId: 2, onSuccess, onError));
        Assert.Equal(0, last.Response!.UpdatedEntry!.Rank);
        var top = _client.Send<GetEventLeaderboardEntriesResponse>((onSuccess, onError) => rankings.GetTopX(2, eventId: 1, onSuccess, onError));
        Assert.Equal("Theo 0, Salome 1", Describe(top.Response!));
        var around = _client.Send<GetEventLeaderboardEntriesAroundResponse>((onSuccess, onError) => rankings.GetAround40(40, eventId: 1, onSuccess, onError));
        Assert.Equal("Theo 0, Salome 1, Wilma 2", Describe(around.Response!));

        static string Describe(GetEventLeaderboardEntriesResponse response) =>
            string.Join(", ", response.Entries.Select(entry => $"{entry.DisplayName} {entry.Rank}"));
    }

    [Fact]
    public void Player_has_the_same_rank_among_neighbouring_scores_as_alone_although_many_players_share_the_next_higher_score()
    {
        const int SharedScore = 2_000_000, Sharing = 50;
        var (rankings, events) = (new TavrinSimpleLeaderboardsAPI(_client.Webservice), new TavrinEventLeaderboardsAPI(_client.Webservice));
        var wilma = _client.SignUp("Wilma").UserId;
        for (var player = 0; player < Sharing; player++)
        {
            _client.Server.Database.Write("INSERT INTO accounts (id, name, created, secret) VALUES ($1, 'Theo', 0, $1)", $"{player}");
            _client.Server.Database.Write(
                "INSERT INTO scores VALUES ($1, 5, $2, 0, 0, $3)", $"{player}", SharedScore, LeaderboardsUtils.CalcTotalScore(SharedScore, 0, 0));
            _client.Server.Database.Write("INSERT INTO event_scores VALUES ($1, 1, 5, $2, 0)", $"{player}", SharedScore);
        }
        var own = _client.Send<PostLeaderboardScoreResponse>(
            (onSuccess, onError) => rankings.PostLeaderboardScore(5, SharedScore - 1, 0, 0, onSuccess, onError)).Response!.UpdatedEntry!;
        var around = _client.Send<GetLeaderboardEntriesAroundResponse>(
            (onSuccess, onError) => rankings.GetLeaderboardAround40(own.TotalScore, [], onSuccess, onError)).Response!;
        Assert.Equal((Sharing, Sharing), (own.Rank, around.Entries.Single(entry => entry.UserId == wilma).Rank));

        _client.Send<PostEventLeaderboardScoreResponse>((onSuccess, onError) => events.PostScore(5, SharedScore - 1, eventId: 1, onSuccess, onError));
        var aroundInEvent = _client.Send<GetEventLeaderboardEntriesAroundResponse>(
            (onSuccess, onError) => events.GetAround40(SharedScore - 1, eventId: 1, onSuccess, onError)).Response!;
        Assert.Equal(Sharing, aroundInEvent.Entries.Single(entry => entry.UserId == wilma).Rank);
    }

    [Fact]
    public void Administrator_can_rebuild_the_leaderboard_and_remove_a_player()
    {
        var rankings = new TavrinSimpleLeaderboardsAPI(_client.Webservice);
        var theo = _client.SignUp("Theo").UserId;
        _client.Send<PostLeaderboardScoreResponse>((onSuccess, onError) => rankings.PostLeaderboardScore(9, 2_000_000, 1, 1, onSuccess, onError));
        _client.SignUp("Wilma");
        _client.Send<PostLeaderboardScoreResponse>((onSuccess, onError) => rankings.PostLeaderboardScore(9, 1_000_000, 1, 1, onSuccess, onError));
        _client.MakeAdministrator("Wilma");
        var count = Send(rankings.GetLeaderboardEntriesCount);
        _client.Server.Database.Write("UPDATE scores SET total = 1");
        Send(rankings.PostLeaderboardRebuild);
        Assert.Equal(
            1, Send((onSuccess, onError) => rankings.PostGetApproximateRankByScore(LeaderboardsUtils.CalcTotalScore(1_500_000, 0, 0), onSuccess, onError)));
        Send((onSuccess, onError) => rankings.PostRemoveUserFromLeaderboard(theo, "Theo", onSuccess, onError));
        Assert.Equal(count - 1, Send(rankings.GetLeaderboardEntriesCount));

        int Send(Action<Action<TavrinBaseAPIResponse>, Action<TavrinErrorResponse>> call)
        {
            var (response, code) = _client.Send(call);
            Assert.Equal(TavrinAPIResponseCode.OK, code);
            return int.TryParse(response!.ResponseMessage, out var number) ? number : -1;
        }
    }

    /// <summary>
    /// The arguments are meaningless, so most operations fail. But the error must not be that the server lacks the route.
    /// </summary>
    [Fact]
    public void Server_has_a_route_for_each_operation_of_the_client_and_reserves_some_for_administrators()
    {
        object[] apis =
        [
            new TavrinGameFriendsAPI(_client.Webservice), new TavrinVisitingAPI(_client.Webservice), new TavrinGameProfileAPI(_client.Webservice),
            new TavrinSimpleLeaderboardsAPI(_client.Webservice), new TavrinEventLeaderboardsAPI(_client.Webservice), _client.CloudSaving,
            new TavrinAdminAPI(_client.Webservice).Users, _client.Users,
        ];
        _client.SignUp("Amelie");
        List<string> refused = [];
        foreach (var (api, operation) in apis.SelectMany(api => api.GetType().GetMethods().Select(method => (api, method)))
            .OrderBy(entry => entry.method.Name is nameof(TavrinUsersAPI.DeleteAccount)))
        {
            if (operation.GetParameters() is not [.., { ParameterType: var last }] || last != typeof(Action<TavrinErrorResponse>))
                continue;
            var error = Call(api, operation);
            Assert.False(error?.ErrorMessage.StartsWith("RC-404") == true, operation.Name);
            if (error?.ErrorCode is not TavrinAPIResponseCode.Unauthorized)
                continue;
            refused.Add(operation.Name);
            _client.SignIn("Amelie");
        }
        Assert.Equal(
            typeof(TavrinUserAdminAPI).GetMethods().Select(method => method.Name).Where(name => name.StartsWith("Post"))
                .Concat(["PostCreateTestAccounts", "PostDeleteTestAccounts", "PostLeaderboardRebuild", "PostRemoveUserFromLeaderboard"]).Order(),
            refused.Order());
    }

    private TavrinErrorResponse? Call(object api, MethodInfo operation)
    {
        (bool IsOver, TavrinErrorResponse? Error) result = default;
        operation.Invoke(api, [.. operation.GetParameters().Select(object (parameter) => parameter.ParameterType switch
        {
            var type when type == typeof(Action<TavrinErrorResponse>) => (Action<TavrinErrorResponse>)(error => result = (true, error)),
            var type when type.IsAssignableFrom(typeof(Action<TavrinBaseAPIResponse>)) => (Action<TavrinBaseAPIResponse>)(_ => result = (true, null)),
            var type when type == typeof(string) => "nobody",
            var type when type == typeof(StringDictionaryBuilder) => new StringDictionaryBuilder(),
            var type when type == typeof(Func<string>) => () => "islands",
            var type when type == typeof(Func<TavrinCloudGameState>) =>
                () => new TavrinCloudGameState("town", "state", 1, TavrinStringCompression.Pack("town")),
            { IsValueType: true } type => Activator.CreateInstance(type)!,
            _ => Array.Empty<string>(),
        })]);
        _client.Await(() => result.IsOver);
        return result.Error;
    }
}
