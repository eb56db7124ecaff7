using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Announces a reward. The player gets it by closing the popup, so whoever gives it must remember it until then.</summary>
/// <param name="bodyText">A general text when there is none.</param>
/// <param name="earnSource">The object of the game that gives it, from which its pictures fly.</param>
/// <param name="onCollect">Called when the reward is in the queue of the <see cref="RewardDistributor"/>.</param>
public sealed class ReceiveRewardPopupRequest(
    Reward reward,
    CurrenciesEarnedReason currenciesEarnedReason,
    BuildingObtainSource buildingObtainSource,
    ILocalizedString? bodyText = null,
    object? earnSource = null,
    Action<Reward>? onCollect = null)
    : PopupRequest(PopupDismissableType.BackButton)
{
    public Reward Reward => reward;

    public CurrenciesEarnedReason CurrenciesEarnedReason => currenciesEarnedReason;

    public BuildingObtainSource BuildingObtainSource => buildingObtainSource;

    public ILocalizedString? BodyText => bodyText;

    public object? EarnSource => earnSource;

    public Action<Reward>? OnCollect => onCollect;

    public override bool IsValid => !reward.IsEmpty;
}
