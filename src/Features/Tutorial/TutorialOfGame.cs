using Harborside.Game.Persistence;

namespace Harborside.Game.Tutorial;

/// <summary>The managers and groups of game data for tutorials.</summary>
public static class TutorialOfGame
{
    extension(Game game)
    {
        public DialogManager DialogManager => game.Get<DialogManager>();

        public TutorialManager TutorialManager => game.Get<TutorialManager>();
    }

    extension(Properties properties)
    {
        public TutorialManagerProperties TutorialManagerProperties => properties.Get<TutorialManagerProperties>();
    }
}
