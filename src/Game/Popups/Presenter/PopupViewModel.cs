using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>What the game scene has to offer to its popups.</summary>
public sealed class PopupViewModel
{
    public required HUDRegionUpdater HUDRegionUpdater { get; init; }

    public required InputDisableRequestHandler InputDisableRequestHandler { get; init; }

    public required InputFilters InputFilters { get; init; }

    public required SceneLoader SceneLoader { get; init; }

    public required IslandsManagerView IslandsManagerView { get; init; }
}
