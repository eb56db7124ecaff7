using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>
/// Announces a reward, which is paid when the popup closes for any reason. Features that don't save the reward until then have to use <see
/// cref="UncollectedRewards"/>.
/// </summary>
/// <param name="bodyText">If null, a general text is shown.</param>
/// <param name="earnSource">The object of the game that gives the reward, from which its pictures fly.</param>
/// <param name="onCollect">Called when the reward is paid.</param>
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

    public override bool IsValid => !reward.IsEmpty;

    public override void End() => onCollect?.Invoke(reward);
}
