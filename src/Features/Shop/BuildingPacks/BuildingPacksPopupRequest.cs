using Harborside.Game.Popups;

namespace Harborside.Game.Shop;

/// <summary>Shows what is in packs of buildings.</summary>
/// <param name="buildingPacks">At least one.</param>
/// <param name="showScrollAnimation">Whether the list runs past the player once.</param>
/// <param name="isSaleRequest">Whether there is nothing to show without a sale.</param>
public sealed class BuildingPacksPopupRequest(
    IReadOnlyList<BuildingPack> buildingPacks, bool showScrollAnimation = false, bool isSaleRequest = false) : PopupRequest
{
    public IReadOnlyList<BuildingPack> BuildingPacks => buildingPacks;

    public bool ShowScrollAnimation => showScrollAnimation;

    public override bool IsValid => !isSaleRequest || buildingPacks.Any(pack => pack.IsOnSale);
}
