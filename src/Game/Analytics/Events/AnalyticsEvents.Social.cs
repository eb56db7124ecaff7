using Harborside.Game.Social;

namespace Harborside.Game.Analytics;

public static partial class AnalyticsEvents
{
    public static void LeaderboardScorePosted(LeaderboardEntry entry) =>
        LogEvent("post_score", ("score", entry.TotalScore), ("level", entry.XPLevel));
}
