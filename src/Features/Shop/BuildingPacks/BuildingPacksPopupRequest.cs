using Harborside.Game.Popups;

namespace Harborside.Game.Shop;

/// <summary>Shows the content of building packs.</summary>
/// <param name="buildingPacks">The packs to show, at least one.</param>
/// <param name="showScrollAnimation">Whether the list scrolls past all packs when it opens.</param>
/// <param name="isSaleRequest">Whether the request is only valid while one of the packs is on sale.</param>
public sealed class BuildingPacksPopupRequest(
    IReadOnlyList<BuildingPack> buildingPacks, bool showScrollAnimation = false, bool isSaleRequest = false) : PopupRequest
{
    /// <summary>Without those that the store has withdrawn while the request was waiting.</summary>
    public IReadOnlyList<BuildingPack> BuildingPacks => [.. buildingPacks.Where(pack => pack.IsAvailable)];

    public bool ShowScrollAnimation => showScrollAnimation;

    public override bool IsValid => BuildingPacks.Any(pack => !isSaleRequest || pack.IsOnSale);
}
