using Harborside.Game.Buildings;

namespace Harborside.Game.Economy;

/// <summary>Determines how views show the items of a reward. Currencies that the player can't receive at the moment aren't shown.</summary>
public sealed class RewardDistributorView(Balance balance, BuildingsManager buildings) : Component
{
    public bool CanShowCurrency(Currency currency) => balance.IsCurrencyRegistered(currency.ToCurrencyType());

    public RewardItemData GetRewardItemData(BuildingReward building) => new(building, buildings);

    /// <summary>Returns null if the currency isn't shown.</summary>
    public RewardItemData? GetRewardItemData(Currency currency) => CanShowCurrency(currency) ? RewardItemData.GetRewardItemData(currency) : null;
}
