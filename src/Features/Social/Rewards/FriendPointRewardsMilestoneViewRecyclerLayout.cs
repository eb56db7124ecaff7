using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <param name="Start">With how many points the way to this reward begins.</param>
public sealed record FriendPointRewardsMilestoneElement(RewardTrackMilestone Milestone, RewardTrackMilestone? Previous, long Start) : IRecyclerElement
{
    public const float Width = 300, Height = 640;

    public Vector2 Size => new(Width, Height);
}

/// <summary>The rewards of a track, side by side.</summary>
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

    /// <summary>Shows what has changed in the cards that are there.</summary>
    public void UpdateViews()
    {
        foreach (var view in Content.Object.GetInChildren<FriendPointRewardsMilestoneView>())
            view.UpdateView();
    }

    protected override void InitializeElementView(FriendPointRewardsMilestoneView view, FriendPointRewardsMilestoneElement element) => view.Initialize(element);
}
