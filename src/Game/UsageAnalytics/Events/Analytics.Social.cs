using Harborside.Game.Device;
using Harborside.Game.Economy;

namespace Harborside.Game.UsageAnalytics;

public static partial class Analytics
{
    public static void LeaderboardScorePosted(long score, int level) =>
        LogEvent("post_score", ("score", score), ("level", level));

    /// <summary>Reports a subscription to the newsletter, without the player's e-mail address.</summary>
    public static void NewsLetterSubscribed(bool isRewarded)
    {
        LogEvent("newsletter_subscription");
        if (isRewarded)
            LogEvent("conv_subscribed_to_newsletter");
    }

    public static void SocialMediaLinkOpened(SocialMediaType type) => LogEvent("social_media_link_opened", ("social_media_type", type));

    public static void MilestoneAchieved(long milestone) =>
        LogEvent("milestone_achieved", ("milestone_type", $"{CurrencyType.FriendPoint}"), ("milestone", milestone));
}
