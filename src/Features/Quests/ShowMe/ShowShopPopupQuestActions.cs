using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Quests;

/// <summary>
/// Opens the shop at a building that satisfies the condition. If the player has no surface for any of them, shows the world map, because
/// other islands have it.
/// </summary>
public sealed class ShowShopPopupQuestActions(Game game, Func<BuildingProperties, bool> buildingPredicate) : QuestActions(game)
{
    protected override IEnumerator PerformActions()
    {
        var buildings = Game.Properties.BuildingPropertiesList.GetBuildings(BuildingAvailability.Shop, BuildingType.All, buildingPredicate)
            .Where(building => Game.BuildingsManager.GetBuildingUnlockStatus(building).UnlockStatusType is BuildingUnlockStatusType.Unlocked)
            .ToList();
        var possible = buildings.FindAll(building => Game.IslandsManager.HasUnlockedSurfaceType(building.SurfaceType));
        var forCash = possible.FindAll(building => Game.BuildingsManager.GetConstructionCost(building).IsMatchingName(CurrencyType.Cash));
        if ((forCash.Count > 0 ? forCash : possible).PickRandom() is { } building)
            Game.PopupManager.RequestInActiveSequence(new ShopPopupRequest(building));
        else if (buildings.Count > 0)
            Game.IslandsManager.CloseCurrentIsland();
        else
            Game.PopupManager.RequestInActiveSequence(ShowEarnXpPopupQuestActions.CreateRequest());
        yield break;
    }
}
