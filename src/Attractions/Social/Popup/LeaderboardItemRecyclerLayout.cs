using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed record LeaderboardItemElement(LeaderboardEntry Entry) : IRecyclerElement
{
    public Vector2 Size => new(1020, LeaderboardItemView.Height);
}

/// <summary>A part of the rankings. Only those in sight have views.</summary>
public sealed class LeaderboardItemRecyclerLayout : RecyclerScrollRect<LeaderboardItemView, LeaderboardItemElement>
{
    public event Action<string>? VisitPressedEvent;

    public event Action<string>? ProfilePressedEvent;

    public SocialFeaturesManager Social { get; set; } = null!;

    public static LeaderboardItemRecyclerLayout Create() => Build.Scrolled(new LeaderboardItemRecyclerLayout
    {
        Template = LeaderboardItemView.Template,
        Layout = new RecyclerLayout { Spacing = new Vector2(Build.Tight), ForceExpand = true },
    });

    /// <summary>Shows a player with the one behind him below. Whoever isn't there leaves the list at its begin.</summary>
    public void ScrollToEntry(string? userId) => ScrollToElement(Elements!.ToList().FindIndex(element => element.Entry.UserId == userId) + 1);

    protected override void InitializeElementView(LeaderboardItemView view, LeaderboardItemElement element)
    {
        view.VisitPressedEvent += OnVisitPressed;
        view.ProfilePressedEvent += OnProfilePressed;
        view.Show(element.Entry, element.Entry.UserId == Social.MyUserId, Social.GetProfileData(element.Entry.UserId));
    }

    protected override void DeinitializeElementView(LeaderboardItemView view)
    {
        view.VisitPressedEvent -= OnVisitPressed;
        view.ProfilePressedEvent -= OnProfilePressed;
    }

    private void OnVisitPressed(string userId) => VisitPressedEvent?.Invoke(userId);

    private void OnProfilePressed(string userId) => ProfilePressedEvent?.Invoke(userId);
}
