namespace Harborside.Game.EventIsland;

/// <summary>The managers for event islands.</summary>
public static class EventIslandOfGame
{
    extension(Game game)
    {
        public EventIslandEventManager EventIslandEventManager => game.Get<EventIslandEventManager>();
    }
}
