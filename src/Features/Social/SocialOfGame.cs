using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

/// <summary>The managers and groups of game data for friends and neighbours.</summary>
public static class SocialOfGame
{
    extension(Game game)
    {
        public FriendBuildingsManager FriendBuildingsManager => game.Get<FriendBuildingsManager>();

        public FriendEmergenciesManager FriendEmergenciesManager => game.Get<FriendEmergenciesManager>();

        public FriendPointRewardsManager FriendPointRewardsManager => game.Get<FriendPointRewardsManager>();

        public LeaderboardScoreSyncer LeaderboardScoreSyncer => game.Get<LeaderboardScoreSyncer>();

        public LeaderboardsManager LeaderboardsManager => game.Get<LeaderboardsManager>();

        public SocialFeaturesManager SocialFeaturesManager => game.Get<SocialFeaturesManager>();

        public SocialStats SocialStats => game.Get<SocialStats>();
    }

    extension(Properties properties)
    {
        public AvatarsProperties AvatarsProperties => properties.Get<AvatarsProperties>();

        public FriendEmergenciesProperties FriendEmergenciesProperties => properties.Get<FriendEmergenciesProperties>();

        public FriendPointRewardsProperties FriendPointRewardsProperties => properties.Get<FriendPointRewardsProperties>();

        public FriendsProperties FriendsProperties => properties.Get<FriendsProperties>();

        public GiftsProperties GiftsProperties => properties.Get<GiftsProperties>();
    }
}
