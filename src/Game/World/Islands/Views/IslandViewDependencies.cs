using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Popups;

namespace Harborside.Game.World;

/// <summary>What the scene lends to the view of every island that it shows.</summary>
public sealed record IslandViewDependencies(
    Timing Timing, InputFilters InputFilters, GridTileViewDependencies GridTileViewDependencies,
    InputDisableRequestHandler InputDisableRequestHandler, IslandInputLayerMask IslandInputLayerMask,
    HUDRegionUpdater HUDRegionUpdater, PopupManagerView PopupManagerView, CinematicHUD CinematicHUD);
