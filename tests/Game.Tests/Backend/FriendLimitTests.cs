using Harborside.Game.Backend;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>Players with the maximum number of friends or friend requests.</summary>
public sealed class FriendLimitTests : IDisposable
{
    private const int MaxFriends = 30;

    private readonly BackendTestClient _client = new();
    private readonly TavrinGameFriendsAPI _friends;
    private int _strangerCount;

    public FriendLimitTests() => _friends = new TavrinGameFriendsAPI(_client.Webservice);

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Player_with_thirty_unanswered_requests_can_accept_others_and_ask_somebody_else_after_a_week()
    {
        var (wilma, theo, salome) = (_client.SignUp("Wilma").UserId, _client.SignUp("Theo").UserId, _client.SignUp("Salome").UserId);
        AddStrangers(wilma, MaxFriends, EGameFriendStatus.OutgoingPending);
        _client.SignIn("Theo");
        Assert.Equal(TavrinAPIResponseCode.GameFriendRequestSent, Ask(wilma));

        _client.SignIn("Wilma");
        _client.Server.Database.Write("UPDATE friendships SET since = $1", DateTimeOffset.UtcNow.AddDays(-6).ToUnixTimeSeconds());
        Assert.Equal(TavrinAPIResponseCode.GameFriendsMaxFriendsReachedRequester, Ask(salome));
        _client.Server.Database.Write("UPDATE friendships SET since = $1", DateTimeOffset.UtcNow.AddDays(-8).ToUnixTimeSeconds());
        Assert.Equal(TavrinAPIResponseCode.GameFriendRequestSent, Ask(salome));
        Assert.Equal(MaxFriends, _client.Server.Database.Read(
            "SELECT 1 FROM friendships WHERE user = $1 AND status = $2", _ => true, wilma, (int)EGameFriendStatus.OutgoingPending).Count);
        Assert.Equal(TavrinAPIResponseCode.GameFriendRequestAccepted, _client.Send<AcceptGameFriendRequestResponse>(
            (onSuccess, onError) => _friends.AcceptFriendRequest(theo, onSuccess, onError)).Code);
    }

    [Fact]
    public void Only_players_who_can_receive_a_request_are_suggested_as_friends()
    {
        var profiles = new TavrinGameProfileAPI(_client.Webservice);
        var players = new[] { "Wilma", "Theo", "Bram", "Salome" }.ToDictionary(name => name, name =>
        {
            var id = _client.SignUp(name).UserId;
            _client.Send<TavrinBaseAPIResponse>((onSuccess, onError) => profiles.UpdateGameProfile(name, 5, new StringDictionaryBuilder(), onSuccess, onError));
            return id;
        });
        AddStrangers(players["Wilma"], MaxFriends, EGameFriendStatus.Friends);
        AddStrangers(players["Theo"], MaxFriends, EGameFriendStatus.IncomingPending);
        AddStrangers(players["Bram"], MaxFriends - 1, EGameFriendStatus.Friends);
        var suggested = _client.Send<GetGameFriendsSuggestionResponse>((onSuccess, onError) => _friends.GetFriendSuggestions(20, onSuccess, onError)).Response!;
        Assert.Equal([players["Bram"]], suggested.SuggestedFriends.Select(friend => friend.UserId).Intersect(players.Values));
    }

    private TavrinAPIResponseCode Ask(string user) =>
        _client.Send<SendGameFriendRequestResponse>((onSuccess, onError) => _friends.SendFriendRequestToUserId(user, onSuccess, onError)).Code;

    private void AddStrangers(string user, int count, EGameFriendStatus status)
    {
        for (var added = 0; added < count; added++)
        {
            var stranger = $"{++_strangerCount:x32}";
            _client.Server.Database.Write("INSERT INTO accounts (id, name, created, secret) VALUES ($1, 'Stranger', 0, $1)", stranger);
            _client.Server.Database.Write("INSERT INTO friendships VALUES ($1, $2, $3, 0)", user, stranger, (int)status);
        }
    }
}
