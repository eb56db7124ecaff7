using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;

namespace Harborside.Game.Quests;

/// <summary>
/// Opens the shop with the chests that the keys can open. If the player has too few keys for a chest, shows a building that converts them.
/// </summary>
public sealed class ShowUseOfKeysQuestActions(Game game, CurrencyType keys) : ShowConverterQuestActions(game)
{
    private bool HasKeysForChest => TreasureChestManager.PaidChestTypes
        .Select(type => Game.Get<TreasureChestManager>().GetTreasureChest(type)!.Properties.Cost)
        .Any(cost => cost.IsMatchingName(keys) && Game.Balance.CanAfford(cost));

    private bool HasKeysToConvert =>
        Game.CurrencyConversionManager.AvailableConversions.Any(conversion =>
            conversion.FromCurrency.IsMatchingName(keys) && Game.Balance.CanAfford(conversion.FromCurrency))
        && Game.IslandsManager.FindBuildings<CommercialBuilding>(building => building.CanConvert).Any();

    protected override IEnumerator PerformActions()
    {
        if (!HasKeysForChest && HasKeysToConvert)
            yield return base.PerformActions();
        else
            Game.PopupManager.RequestInActiveSequence(new ShopPopupRequest(ShopMenuTabs.Chests));
    }
}
