using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed class FriendPointRewardsInfoPopupRequest() : PopupRequest(PopupDismissableType.All, hiddenHudRegions: HUDRegionFlags.All);

/// <summary>Explains how to earn friend points.</summary>
public sealed class FriendPointRewardsInfoPopup : Popup<FriendPointRewardsInfoPopupRequest>
{
    public FriendPointRewardsInfoPopup()
    {
        var points = CurrencySpriteAssetCollection.GetAsset(CurrencyType.FriendPoint).PluralName;
        var (emergencies, buildings) = (Localization.Key("friend_emergencies"), Localization.PluralKey("friend_building", 2));
        this.In(Build.PopupFrame(
            "friend_points_info",
            Tone.Blue,
            Build.Column(
                Build.Far,
                Build.Strong(Say("collect_x_the_following_way", points)).Middle().Wrapped(),
                Build.Column(
                    Build.Tight,
                    CreateLine("bucket", Say("play_x", emergencies)),
                    CreateLine("home", Say("collect_from_other_player_x", buildings)),
                    CreateLine("friends", Say("others_players_play_x", emergencies)),
                    CreateLine("monument", Say("other_players_collect_from_your_x", buildings))),
                Build.Body(Say("tip_earn_more_x_from_friends_than_from_others", points)).Quiet().Middle().Wrapped())));
    }

    public override string AnalyticsScreenName => "friend_rewards_info";

    protected override void OnPopupOpen(FriendPointRewardsInfoPopupRequest request)
    {
    }

    private static UIText Say(string key, ILocalizedString name) => new(Localization.Format(Localization.Key(key), name));

    private static PaddingBox CreateLine(string icon, UIText text) => Build.Line(Build.Icon(icon, 64), Build.Body(text).Wrapped()).High(92);
}
