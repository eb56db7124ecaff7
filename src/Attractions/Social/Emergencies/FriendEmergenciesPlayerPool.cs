using Harborside.Game.World;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>Those who may need help. Friends call twice as often as strangers, and nobody calls twice in a row unless he is the only one.</summary>
public sealed class FriendEmergenciesPlayerPool(SocialFeaturesManager social)
{
    private string? _last;

    /// <summary>Looks for a player on whose islands one of these things can happen.</summary>
    public void SelectPlayer(IReadOnlyCollection<string> visitingFlags, Action<Friend, IslandsVisitingData> onSuccess, Action onError)
    {
        if (PickPlayer(visitingFlags) is not { } player)
        {
            onError();
            return;
        }
        _last = player.UserId;
        social.VisitingModule.GetVisitingData(player.UserId, data =>
        {
            if (data != null)
                onSuccess(player, data);
            else
                onError();
        });
    }

    private Friend? PickPlayer(IReadOnlyCollection<string> visitingFlags)
    {
        List<Friend> players = [.. FindPlayers().Where(player => social.GetProfileData(player.UserId)
            .GetList(IslandsVisitingData.VisitingIslandFlagsKey).Any(visitingFlags.Contains))];
        if (players.Count > 1)
            players.RemoveAll(player => player.UserId == _last);
        var friends = players.Count(IsFriend);
        var weighted = new WeightedList<Friend>();
        foreach (var player in players)
            weighted.Add(player, IsFriend(player) ? 2f / friends : 1f / (players.Count - friends));
        return weighted.PickRandom();
    }

    // Whoever has many friends needs no strangers.
    private IEnumerable<Friend> FindPlayers()
    {
        List<Friend> friends = [.. social.FriendsModule.GetConfirmedFriends()];
        return friends.Count < FriendsModule.MaxNumFriends ? friends.Concat(social.FriendsModule.FriendSuggestions) : friends;
    }

    private static bool IsFriend(Friend player) => player.FriendStatus is EGameFriendStatus.Friends;
}
