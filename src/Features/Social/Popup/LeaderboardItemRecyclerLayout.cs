using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed record LeaderboardItemElement(LeaderboardEntry Entry) : IRecyclerElement
{
    public Vector2 Size => new(1020, LeaderboardItemView.Height);
}

/// <summary>The list of players in a leaderboard. Only visible ones have views.</summary>
public sealed class LeaderboardItemRecyclerLayout(SocialFeaturesManager social) : RecyclerScrollRect<LeaderboardItemView, LeaderboardItemElement>
{
    /// <param name="social">Provides the profiles.</param>
    /// <param name="visit">Called with a user id to visit this player.</param>
    /// <param name="showProfile">Called with a user id to show the profile of this player.</param>
    public static LeaderboardItemRecyclerLayout Create(SocialFeaturesManager social, Action<string> visit, Action<string> showProfile) =>
        Build.Scrolled(new LeaderboardItemRecyclerLayout(social)
        {
            Template = new(() => new LeaderboardItemView(visit, showProfile)),
            Layout = new RecyclerLayout { Spacing = new Vector2(Build.Tight), ForceExpand = true },
        });

    /// <summary>Scrolls so that a player and the next one below are visible, or to the top if the player isn't in the list.</summary>
    public void ScrollToEntry(string? userId) => ScrollToElement(Elements!.FindIndex(element => element.Entry.UserId == userId) + 1);

    protected override void InitializeElementView(LeaderboardItemView view, LeaderboardItemElement element) =>
        view.Show(element.Entry, element.Entry.UserId == social.MyUserId, social.GetProfileData(element.Entry.UserId));
}
