using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed record LeaderboardItemElement(LeaderboardEntry Entry) : IRecyclerElement
{
    public Vector2 Size => new(1020, LeaderboardItemView.Height);
}

/// <summary>A part of the rankings. Only those in sight have views.</summary>
public sealed class LeaderboardItemRecyclerLayout(SocialFeaturesManager social) : RecyclerScrollRect<LeaderboardItemView, LeaderboardItemElement>
{
    /// <param name="visit">Takes the player to another one.</param>
    /// <param name="showProfile">Tells more about him.</param>
    public static LeaderboardItemRecyclerLayout Create(SocialFeaturesManager social, Action<string> visit, Action<string> showProfile) =>
        Build.Scrolled(new LeaderboardItemRecyclerLayout(social)
        {
            Template = new(() => new LeaderboardItemView(visit, showProfile)),
            Layout = new RecyclerLayout { Spacing = new Vector2(Build.Tight), ForceExpand = true },
        });

    /// <summary>Shows a player with the one behind him below. Whoever isn't there leaves the list at its begin.</summary>
    public void ScrollToEntry(string? userId) => ScrollToElement(Elements!.ToList().FindIndex(element => element.Entry.UserId == userId) + 1);

    protected override void InitializeElementView(LeaderboardItemView view, LeaderboardItemElement element) =>
        view.Show(element.Entry, element.Entry.UserId == social.MyUserId, social.GetProfileData(element.Entry.UserId));
}
