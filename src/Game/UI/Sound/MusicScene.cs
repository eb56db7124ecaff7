using Harborside.Game.Core;

namespace Harborside.Game.UI;

/// <summary>What music is played for. The files are called like it: "music-game-1.ogg".</summary>
public enum MusicScene
{
    Welcome = 0,
    Game = 1,
    CatchingCrooks = 2,
    EventIsland = 3,
    BurningBuildings = 4,
    TrafficTurmoil = 5,
}
