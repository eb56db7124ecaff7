namespace Harborside.Game;

/// <summary>
/// Everything that builds on the town: shop, quests, events, friends and tutorials. This assembly uses the game's, never the other way
/// round, so its classes are found by reflection, like those of the town. Each program calls <see cref="Register"/> before it starts the game.
/// </summary>
public static class Features
{
    public static void Register()
    {
        TypeDiscovery.Include(typeof(Game).Assembly);
        TypeDiscovery.Include(typeof(Features).Assembly);
    }
}
