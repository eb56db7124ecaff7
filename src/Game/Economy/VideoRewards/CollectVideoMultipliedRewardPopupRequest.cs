using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

/// <summary>Lets the player multiply a reward with a video before collecting it.</summary>
/// <param name="onCollect">Has to pay the reward, because the popup doesn't.</param>
public sealed class CollectVideoMultipliedRewardPopupRequest(
    VideoMultipliedReward videoMultipliedReward, Action? onCollect, PopupDismissableType dismissable)
    : PopupRequest(dismissable)
{
    public VideoMultipliedReward VideoMultipliedReward => videoMultipliedReward;

    public Action? OnCollect => onCollect;
}
