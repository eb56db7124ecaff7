using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>The managers and groups of game data for quests.</summary>
public static class QuestsOfGame
{
    extension(Game game)
    {
        public QuestsManager QuestsManager => game.Get<QuestsManager>();

        public WeeklyChallengesEventManager WeeklyChallengesEventManager => game.Get<WeeklyChallengesEventManager>();
    }

    extension(Properties properties)
    {
        public QuestsManagerProperties QuestsManagerProperties => properties.Get<QuestsManagerProperties>();
    }
}
