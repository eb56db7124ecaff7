using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <param name="profile">The profile to show.</param>
public sealed class ProfilePopupRequest(ProfileData profile) : PopupRequest(PopupDismissableType.All)
{
    public ProfileData ProfileData => profile;
}

/// <summary>
/// The profile of another player: level, leaderboard rank, friendship, and what the two players have done for each other.
/// </summary>
public sealed class ProfilePopup : Popup<ProfilePopupRequest>
{
    private const float PortraitSize = 300;

    private readonly SocialFeaturesManager _social;
    private readonly AvatarView _avatar = new(PortraitSize);
    private readonly IconLabel _level = Build.Star(default, 92);
    private readonly QVBText _status = Build.Strong().Middle();
    private readonly QVBText _rankName = Build.Body("rankings"), _rank = Build.Strong().AtEnd();
    private readonly MedalsView _medals = new();
    private readonly Spinner _spinner = Build.Spinner(48);
    private readonly PropertyRow _tracksCompleted = Build.Property("crown", "reward_tracks_completed");
    private readonly PropertyRow _pointsEarned = Build.Property("postcard", default), _eventsPlayed = Build.Property("bucket", default);
    private readonly PropertyRow _lastActive = Build.Property("clock", "last_active");
    private readonly QVBButton _visitButton = Build.Button("visit");
    private readonly FriendRequestButton _friendButton;

    public ProfilePopup(GameStage stage)
    {
        (_social, _friendButton) = (stage.Game.SocialFeaturesManager, new FriendRequestButton(stage));
        _visitButton.Clicked += () =>
        {
            var userId = Request!.ProfileData.UserId;
            stage.Game.PopupManager.CloseAllOpenPopups();
            _social.VisitingModule.StartVisiting(userId);
        };
        var info = Build.IconButton("info", size: 52);
        info.Clicked += () => stage.Game.PopupManager.RequestInActiveSequence(new LeaderboardInfoPopupRequest());
        var rank = Build.Row(0, _rankName, _rank.Grow());
        var ranking = Build.Line(Build.Icon("cup", 54), rank, _spinner.Centred(), _medals.Centred(), info.Centred()).High(68);
        this.In(Build.PopupFrame(
            "friends",
            Tone.Blue,
            Build.Row(
                Build.Far,
                Build.Column(Build.Near, _avatar.With(_level, 0.06f, 0.06f), _status).Wide(PortraitSize).Centred(),
                Build.Column(Build.Tight, ranking, Build.Table(_tracksCompleted, _pointsEarned, _eventsPlayed, _lastActive)).Grow()),
            Build.Row(Build.Near, _visitButton, _friendButton.AsWideAs(_visitButton))));
    }

    public override string AnalyticsScreenName => "social_profile_popup";

    protected override void OnPopupOpen(ProfilePopupRequest request)
    {
        Listen(ShowFriendship, on => _social.FriendsModule.StateChangedEvent += on, on => _social.FriendsModule.StateChangedEvent -= on);
        var profile = request.ProfileData;
        Window!.Header.SetTitle(Localization.Literal(profile.DisplayName));
        _avatar.UpdateVisuals(profile);
        _level.Words!.LocalizedString = Localization.Integer(profile.PlayerLevel);
        _tracksCompleted.Value.LocalizedString = Localization.Integer(profile.GetInt(SocialStats.RewardTracksCompletedKey, 0));
        _pointsEarned.Name.LocalizedString = Localization.Format(
            Localization.Key("x_earned_from_this_player"), CurrencySpriteAssetCollection.GetAsset(CurrencyType.FriendPoint).PluralName);
        _pointsEarned.Value.LocalizedString = Localization.Integer(_social.SocialStats.GetFriendPointsEarned(profile.UserId));
        _eventsPlayed.Name.LocalizedString = Localization.Format(Localization.Key("x_played_on_their_island"), Localization.Key("friend_emergencies"));
        _eventsPlayed.Value.LocalizedString = Localization.Integer(_social.SocialStats.GetFriendEventsPlayed(profile.UserId));
        _lastActive.Value.LocalizedString =
            Describe(AntiCheatDateTime.UtcNow - profile.GetDateTime(GameStats.LastDateTimePlayedKey, AntiCheatDateTime.UtcNow));
        ShowFriendship();
        ShowRank(null, isLoading: true);
        _social.LeaderboardModule.GetLeaderboardEntry(profile.UserId, entry =>
        {
            // The popup may show another player by now.
            if (Request == request)
                ShowRank(entry, isLoading: false);
        });
    }

    // The clock of the other computer may be ahead.
    private static ILocalizedString Describe(TimeSpan absence) => Localization.Format(
        Localization.Key("x_ago"),
        absence.TotalDays < 1 ? Localization.Hours(Math.Max(0, (int)absence.TotalHours)) : Localization.Days((int)absence.TotalDays));

    private void ShowFriendship()
    {
        var userId = Request!.ProfileData.UserId;
        var user = _social.FriendsModule.GetUser(userId);
        var isFriend = user?.FriendStatus is EGameFriendStatus.Friends;
        Window!.Header.ApplyStyle(isFriend ? PopupHeaderStyleType.Square_Purple : PopupHeaderStyleType.Square_Blue);
        _status.LocalizedString = FriendsModule.GetStatusText(user);
        _status.ApplyStyle(isFriend ? TextStyleType.Shadow_PinkOnBlack : TextStyleType.Shadow_GreyOnBlack);
        _friendButton.Show(userId);
        _visitButton.Object.IsActive = !_social.VisitingModule.IsVisiting;
    }

    private void ShowRank(LeaderboardEntry? entry, bool isLoading)
    {
        _spinner.Object.IsActive = isLoading;
        _medals.Object.IsActive = entry != null;

        // The medals need the whole row.
        _rankName.Object.IsActive = entry == null;
        _rank.LocalizedString = entry?.LocalizedRank ?? Localization.Literal(isLoading ? "" : "–");
        if (entry != null)
            _medals.Show(entry);
    }
}
