using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <param name="Milestone">The reward and the friend points that it needs.</param>
/// <param name="PreviousMilestone">The reward before this one, or null for the first of the track.</param>
/// <param name="Start">The total of friend points at which its progress bar begins.</param>
public sealed record FriendPointRewardsMilestoneElement(FriendPointRewardsMilestone Milestone, FriendPointRewardsMilestone? PreviousMilestone, long Start)
    : IRecyclerElement
{
    public const float Width = 300, Height = 640;

    public Vector2 Size => new(Width, Height);
}

/// <summary>The horizontal list of a track's rewards.</summary>
public sealed class FriendPointRewardsMilestoneViewRecyclerLayout : RecyclerScrollRect<FriendPointRewardsMilestoneView, FriendPointRewardsMilestoneElement>
{
    public static FriendPointRewardsMilestoneViewRecyclerLayout Create(GameStage stage) => Build.Scrolled(new FriendPointRewardsMilestoneViewRecyclerLayout
    {
        Template = new(() => new FriendPointRewardsMilestoneView(stage)),
        Layout = new RecyclerLayout
        {
            ScrollDirection = Axis.Horizontal,
            Spacing = new Vector2(Build.Near),
            Padding = new Insets(4, 0, 4, 0),
            ContentAlignment = TextAnchor.MiddleLeft,
            ForceExpand = true,
        },
    });

    /// <summary>Scrolls to a reward at once, and returns its card.</summary>
    public FriendPointRewardsMilestoneView GetMilestoneView(FriendPointRewardsMilestone milestone) => ScrollToElement(IndexOf(milestone))!;

    public void ScrollToEntryOverTime(FriendPointRewardsMilestone milestone, float seconds, Action onFinished) =>
        ScrollToElementOverTime(IndexOf(milestone), seconds, onFinished);

    /// <summary>Updates the existing cards without scrolling.</summary>
    public void UpdateViews()
    {
        foreach (var view in Content.Object.GetInChildren<FriendPointRewardsMilestoneView>())
            view.UpdateView();
    }

    protected override void InitializeElementView(FriendPointRewardsMilestoneView view, FriendPointRewardsMilestoneElement element) => view.Initialize(element);

    private int IndexOf(FriendPointRewardsMilestone milestone) => Elements!.FindIndex(element => element.Milestone == milestone);
}
