using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>The services that balloons use.</summary>
public sealed record WalkerBalloonDependencies(
    Balance Balance,
    XPLevel XPLevel,
    GameState GameState,
    GameStats GameStats,
    PopupManager PopupManager,
    RoutineRunner RoutineRunner,
    ISales Sales,
    IPresentsEvents PresentsEventManager,
    Island Island);
