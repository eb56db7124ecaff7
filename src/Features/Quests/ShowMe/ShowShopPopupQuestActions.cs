using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.Quests;

/// <summary>Opens the shop at a random unlocked building that satisfies the condition. Does nothing if there is none.</summary>
public sealed class ShowShopPopupQuestActions(Game game, Func<BuildingProperties, bool> buildingPredicate) : QuestActions(game)
{
    protected override IEnumerator PerformActions()
    {
        var buildings = Game.Properties.BuildingPropertiesList.GetBuildings(
            BuildingAvailability.Shop, BuildingType.All, building => building.IsUnlocked(Game.XPLevel.Level) && buildingPredicate(building));
        if (buildings.PickRandom() is { } building)
            Game.PopupManager.RequestInActiveSequence(new ShopPopupRequest(building));
        yield break;
    }
}
