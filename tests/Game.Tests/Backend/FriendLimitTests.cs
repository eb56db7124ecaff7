using Harborside.Game.Backend;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

public sealed class FriendLimitTests
{
    private const int MaxFriends = 30;

    [Fact]
    public void Player_with_thirty_friends_is_neither_suggested_nor_can_get_another_one()
    {
        using var client = new BackendTestClient();
        var (friends, profiles) = (new TavrinGameFriendsAPI(client.Webservice), new TavrinGameProfileAPI(client.Webservice));
        var wilma = client.SignUp("Wilma").UserId;
        client.Send<TavrinBaseAPIResponse>((onSuccess, onError) => profiles.UpdateGameProfile("Wilma", 5, new StringDictionaryBuilder(), onSuccess, onError));
        var theo = client.SignUp("Theo").UserId;
        var salome = client.SignUp("Salome").UserId;
        Assert.Contains(wilma, Suggest());
        Assert.Equal(TavrinAPIResponseCode.GameFriendRequestSent, Ask(wilma));
        client.SignIn("Theo");
        for (var friend = 0; friend < MaxFriends; friend++)
            client.Server.Database.Write("INSERT INTO friendships VALUES ($1, $2, $3, 0)", wilma, $"{friend}", (int)EGameFriendStatus.Friends);
        Assert.DoesNotContain(wilma, Suggest());
        Assert.Equal(TavrinAPIResponseCode.GameFriendsMaxFriendsReachedTarget, Ask(wilma));
        client.SignIn("Wilma");
        Assert.Equal(TavrinAPIResponseCode.GameFriendsMaxFriendsReachedRequester, Ask(theo));
        Assert.Equal(TavrinAPIResponseCode.GameFriendsMaxFriendsReachedRequester, client.Send<AcceptGameFriendRequestResponse>(
            (onSuccess, onError) => friends.AcceptFriendRequest(salome, onSuccess, onError)).Code);

        TavrinAPIResponseCode Ask(string user) =>
            client.Send<SendGameFriendRequestResponse>((onSuccess, onError) => friends.SendFriendRequestToUserId(user, onSuccess, onError)).Code;

        IEnumerable<string> Suggest() => client.Send<GetGameFriendsSuggestionResponse>(
            (onSuccess, onError) => friends.GetFriendSuggestions(20, onSuccess, onError)).Response!.SuggestedFriends.Select(friend => friend.UserId);
    }
}
