using Harborside.Game.World;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>Those who may need help. Each is asked once before anybody is asked again.</summary>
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
            var profile = _social.GetProfileData(player.UserId);
            if (!profile.GetList(IslandsVisitingData.VisitingIslandFlagsKey).Any(visitingFlags.Contains))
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
        var friends = _social.FriendsModule.GetConfirmedFriends().ToList();
        foreach (var friend in friends)
            _players.Add(friend, friends.Count);
        if (friends.Count < FriendsModule.MaxNumFriends)
        {
            foreach (var stranger in _social.FriendsModule.FriendSuggestions)
                _players.Add(stranger, FriendsModule.MaxNumFriends - friends.Count);
        }
    }
}
