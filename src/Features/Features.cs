using Harborside.Game.Core;

namespace Harborside.Game;

/// <summary>
/// The upper storey: shop, quests, events, friends and lessons. They know the town, and the town doesn't know them. A program that wants
/// them opens them before it starts the game.
/// </summary>
public static class Features
{
    public static void Register() => TypeDiscovery.Include(typeof(Features).Assembly);
}
