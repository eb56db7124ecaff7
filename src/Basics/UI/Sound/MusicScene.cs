namespace Harborside.Game.UI;

/// <summary>The situations with their own music. The names determine the files, such as "music-game-1.ogg".</summary>
public enum MusicScene
{
    Welcome = 0,
    Game = 1,
    CatchingCrooks = 2,
    EventIsland = 3,
    BurningBuildings = 4,
}
