using Harborside.Game.World;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>
/// Selects players for emergencies at random. Nobody is selected again until all others have been, or until the player's friends change.
/// The more friends the player has, the more likely friends are, compared with strangers.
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

    /// <summary>The number of players who weren't selected yet.</summary>
    public int TotalPotentialPlayers => _players.Count;

    /// <summary>
    /// Selects a player on whose islands at least one of the emergencies can happen, and loads the data of their islands.
    /// </summary>
    public void SelectPlayer(IReadOnlyCollection<string> visitingFlags, Action<Friend, IslandsVisitingData> onSuccess, Action onError)
    {
        if (_players.Count == 0)
            Fill();
        while (_players.PickRandom() is { } player)
        {
            _players.RemoveAll(player);
            if (!_social.GetProfileData(player.UserId).GetList<string>(IslandsVisitingData.VisitingIslandFlagsKey).Any(visitingFlags.Contains))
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

    // Strangers become less likely as the number of friends grows.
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
