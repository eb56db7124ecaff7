using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed class FriendPointRewardsInfoPopupRequest() : PopupRequest(PopupDismissableType.All, hiddenHudRegions: HUDRegionFlags.All);

/// <summary>Explains how to earn friend points.</summary>
public sealed class FriendPointRewardsInfoPopup : Popup<FriendPointRewardsInfoPopupRequest>
{
    public FriendPointRewardsInfoPopup() => this.In(Build.PopupFrame(
        "friend_points_info",
        Tone.Blue,
        Build.Column(
            Build.Far,
            Build.Column(
                Build.Tight,
                CreateLine("friends", "friend_points_from_new_friends"),
                CreateLine("home", "friend_points_from_their_buildings"),
                CreateLine("bucket", "friend_points_from_emergencies"),
                CreateLine("monument", "friend_points_from_own_buildings")),
            Build.Body("friend_points_tip").Quiet().Middle().Wrapped())));

    public override string AnalyticsScreenName => "friend_rewards_info";

    protected override void OnPopupOpen(FriendPointRewardsInfoPopupRequest request)
    {
    }

    private static PaddingBox CreateLine(string icon, string text) => Build.Line(Build.Icon(icon, 64), Build.Body(text).Wrapped()).High(92);
}
