using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Popups;

namespace Harborside.Game.World;

/// <summary>The services that the views of all islands need.</summary>
public sealed record IslandViewDependencies(
    Timing Timing, InputFilters InputFilters, GridTileViewDependencies GridTileViewDependencies,
    InputDisableRequestHandler InputDisableRequestHandler, IslandInputLayerMask IslandInputLayerMask,
    HUDRegionUpdater HUDRegionUpdater, PopupManagerView PopupManagerView, CinematicHUD CinematicHUD);
