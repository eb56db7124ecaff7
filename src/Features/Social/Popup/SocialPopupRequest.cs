using Harborside.Game.Popups;

namespace Harborside.Game.Social;

public enum SocialPopupTab
{
    Friends = 0,
    Inbox = 1,
    Rankings = 2,
    Rewards = 3,
}

/// <summary>Opens the popup for friends, inbox, leaderboards and friend point rewards.</summary>
/// <param name="targetTab">The tab to select.</param>
public sealed class SocialPopupRequest(SocialPopupTab targetTab = SocialPopupTab.Rankings)
    : PopupRequest(PopupDismissableType.All, hiddenHudRegions: HUDRegionFlags.All)
{
    public SocialPopupTab TargetTab => targetTab;
}
