using Harborside.Game.World;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>
/// Those who may need help. Whoever was asked about waits until all others have had their turn, or until something has changed among the friends.
/// The more friends the player has, the more often it is one of them.
/// </summary>
public sealed class FriendEmergenciesPlayerPool
{
    private readonly SocialFeaturesManager _social;
    private readonly WeightedList<Friend> _players = new();

    public FriendEmergenciesPlayerPool(SocialFeaturesManager social)
    {
        _social = social;
        social.FriendsModule.StateChangedEvent += _players.Clear;
    }

    /// <summary>Looks for a player on whose islands one of these things can happen.</summary>
    public void SelectPlayer(IReadOnlyCollection<string> visitingFlags, Action<Friend, IslandsVisitingData> onSuccess, Action onError)
    {
        if (_players.Count == 0)
            Fill();
        while (_players.PickRandom() is { } player)
        {
            _players.RemoveAll(player);
            if (!_social.GetProfileData(player.UserId).GetList(IslandsVisitingData.VisitingIslandFlagsKey).Any(visitingFlags.Contains))
                continue;
            _social.VisitingModule.GetVisitingData(player.UserId, data =>
            {
                if (data != null)
                    onSuccess(player, data);
                else
                    onError();
            });
            return;
        }
        onError();
    }

    // Whoever has many friends needs no strangers.
    private void Fill()
    {
        var friends = _social.FriendsModule;
        var known = friends.GetFriends().Count;
        foreach (var player in friends.GetConfirmedFriends().Concat(friends.FriendSuggestions))
        {
            var weight = player.FriendStatus is EGameFriendStatus.Friends ? known : FriendsModule.MaxNumFriends - known;
            if (weight > 0)
                _players.Add(player, weight);
        }
    }
}
