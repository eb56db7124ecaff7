using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;

namespace Harborside.Game.Shop;

/// <summary>
/// Gives the player the content of all products that no other consumer accepts, and shows it in a popup. Chests open their own popup.
/// </summary>
public sealed class GenericProductConsumer(
    PopupManager popupManager, BuildingPropertiesList buildingPropertiesList, RewardDistributor rewardDistributor)
    : IProductConsumer
{
    public bool CanConsumeProduct(KORV2StoreProduct product) => true;

    public void TryConsumeProduct(KORV2StoreProduct product, Action onConsumed)
    {
        if (product.ToReward(buildingPropertiesList) is not { IsEmpty: false } reward)
        {
            Log.Error($"Product could not be converted to a valid reward: {product.Identifier}");
            return;
        }
        var source = product.GetBuildingObtainSource();
        if (reward.ContainsOnlyTreasureChests)
        {
            rewardDistributor.AddPendingReward(reward, source, CurrenciesEarnedReason.IAP, earnSource: this);
            onConsumed();
            return;
        }
        popupManager.RequestInActiveSequence(
            new ReceiveRewardPopupRequest(reward, CurrenciesEarnedReason.IAP, source, onCollect: _ => onConsumed()));
    }
}
