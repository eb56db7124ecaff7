using Harborside.Game.Backend;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>What the game can ask of the server, through its own client.</summary>
public sealed class ServerOperationsTests : IDisposable
{
    private readonly LoneClient _client = new();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Who_accepts_a_friend_once_more_hears_yes_again()
    {
        var friends = new TavrinGameFriendsAPI(_client.Webservice);
        var wilma = _client.SignUp("Wilma").UserId;
        var theo = _client.SignUp("Theo").UserId;
        _client.Ask<SendGameFriendRequestResponse>((onSuccess, onError) => friends.SendFriendRequestToUserId(wilma, onSuccess, onError));
        _client.SignIn("Wilma");
        for (var time = 0; time < 2; time++)
        {
            var (answer, code) = _client.Ask<AcceptGameFriendRequestResponse>((onSuccess, onError) => friends.AcceptFriendRequest(theo, onSuccess, onError));
            Assert.Equal((TavrinAPIResponseCode.GameFriendRequestAccepted, theo), (code, answer?.GameFriend?.UserId));
        }
    }

    [Fact]
    public void Neighbours_who_keep_up_with_a_player_are_ranked_beside_him()
    {
        var rankings = new TavrinSimpleLeaderboardsAPI(_client.Webservice);
        _client.SignUp("Amelie");
        foreach (var level in (int[])[1, 30])
        {
            _client.Ask<TavrinBaseAPIResponse>((onSuccess, onError) =>
                new TavrinGameProfileAPI(_client.Webservice).UpdateGameProfile("Amelie", level, new StringDictionaryBuilder(), onSuccess, onError));
            foreach (var neighbour in (string[])["neighbour-wilma", "neighbour-theo", "neighbour-salome"])
            {
                var entry = _client.Ask<GetLeaderboardScoreResponse>((onSuccess, onError) =>
                    rankings.GetUserLeaderboardMetadata(neighbour, [], onSuccess, onError)).Answer?.LeaderboardEntry;
                Assert.InRange(entry?.XPLevel ?? 0, level - 2, Math.Max(level, 5));
                var around = _client.Ask<GetLeaderboardEntriesAroundResponse>((onSuccess, onError) =>
                    rankings.GetLeaderboardAround40(entry!.TotalScore, [], onSuccess, onError)).Answer!;
                Assert.Equal(entry, around.Entries.Single(other => other.UserId == neighbour));
            }
        }
    }
}
