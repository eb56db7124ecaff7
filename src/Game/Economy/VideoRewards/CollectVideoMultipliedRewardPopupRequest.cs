using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

/// <summary>Lets the player raise a reward with a video before he takes it.</summary>
/// <param name="onCollect">Pays the reward; the popup doesn't.</param>
public sealed class CollectVideoMultipliedRewardPopupRequest(
    VideoMultipliedReward videoMultipliedReward, Action? onCollect, PopupDismissableType dismissable)
    : PopupRequest(dismissable)
{
    public VideoMultipliedReward VideoMultipliedReward => videoMultipliedReward;

    public Action? OnCollect => onCollect;
}
