using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <param name="profile">Of the player who is shown.</param>
public sealed class ProfilePopupRequest(ProfileData profile) : PopupRequest(PopupDismissableType.All)
{
    public ProfileData ProfileData => profile;
}

/// <summary>Another player: how far he is, and what the two have done for each other.</summary>
public sealed class ProfilePopup : Popup<ProfilePopupRequest>, IPopupTemplate
{
    private const float PortraitSize = 300;

    private GameStage _stage = null!;
    private SocialFeaturesManager _social = null!;

    public required AvatarView Avatar { get; init; }

    public required Sign Level { get; init; }

    public required QVBText Status { get; init; }

    public required MedalsView Medals { get; init; }

    public required QVBText Rank { get; init; }

    public required Spinner Spinner { get; init; }

    public required PropertyRow TracksCompleted { get; init; }

    public required PropertyRow PointsEarned { get; init; }

    public required PropertyRow EventsPlayed { get; init; }

    public required PropertyRow LastActive { get; init; }

    public required QVBButton VisitButton { get; init; }

    public required FriendRequestButton FriendButton { get; init; }

    public override string AnalyticsScreenName => "social_profile_popup";

    public static Popup Create()
    {
        var (avatar, level, status) = (AvatarView.Create(PortraitSize), Build.Star(default, 92), Build.Strong().Quiet().Middle());
        var (medals, rank, spinner) = (MedalsView.Create(), Build.Strong().AtEnd().Wide(84), Build.Spinner(48));
        var (tracks, points, events, last) = (
            Build.Property("crown", "reward_tracks_completed"), Build.Property("postcard", default), Build.Property("warning", default),
            Build.Property("clock", "last_active"));
        var (visit, friend) = (Build.Button("visit"), FriendRequestButton.Create());
        var popup = new ProfilePopup
        {
            Avatar = avatar,
            Level = level,
            Status = status,
            Medals = medals,
            Rank = rank,
            Spinner = spinner,
            TracksCompleted = tracks,
            PointsEarned = points,
            EventsPlayed = events,
            LastActive = last,
            VisitButton = visit,
            FriendButton = friend,
        };
        visit.Clicked += popup.Visit;
        var ranking = Build.Line(Build.Icon("cup", 54), rank, spinner.Centred(), medals.Centred()).High(68);
        return popup.In(Build.Window(
            "friends",
            Tone.Blue,
            Build.Row(
                Build.Far,
                Build.Column(Build.Near, avatar.With(level, 0.06f, 0.06f), status).Wide(PortraitSize).Centred(),
                Build.Column(Build.Tight, ranking, tracks, points, events, last).Grow()),
            Build.Row(Build.Near, visit, friend.Button)));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_stage, _social) = (stage, stage.Game.Get<SocialFeaturesManager>());
        _social.FriendsModule.StateChangedEvent += ShowFriendship;
    }

    protected override void OnPopupOpen(ProfilePopupRequest request)
    {
        var profile = request.ProfileData;
        Window!.Header.SetTitle(Localization.Literal(profile.DisplayName));
        Avatar.Show(profile);
        Level.Words!.LocalizedString = Localization.Integer(profile.PlayerLevel);
        TracksCompleted.Value.LocalizedString = Localization.Integer(profile.GetInt(SocialStats.RewardTracksCompletedKey, 0));
        PointsEarned.Name.LocalizedString = Localization.Format(
            Localization.Key("x_earned_from_this_player"), CurrencySpriteAssetCollection.GetAsset(CurrencyType.FriendPoint).PluralName);
        PointsEarned.Value.LocalizedString = Localization.Integer(_social.SocialStats.GetFriendPointsEarned(profile.UserId));
        EventsPlayed.Name.LocalizedString = Localization.Key("x_played_on_their_island");
        EventsPlayed.Value.LocalizedString = Localization.Integer(_social.SocialStats.GetFriendEventsPlayed(profile.UserId));
        LastActive.Value.LocalizedString = Describe(AntiCheatDateTime.UtcNow - profile.GetDateTime(SocialStats.LastDateTimePlayedKey, AntiCheatDateTime.UtcNow));
        ShowFriendship();
        ShowRank(null, isLoading: true);
        _social.LeaderboardModule.GetLeaderboardEntry(profile.UserId, entry =>
        {
            // Another player may be shown by now.
            if (Request == request)
                ShowRank(entry, isLoading: false);
        });
    }

    protected override void OnDestroyed()
    {
        _social?.FriendsModule.StateChangedEvent -= ShowFriendship;
        base.OnDestroyed();
    }

    private static ILocalizedString Describe(TimeSpan absence) => absence switch
    {
        { TotalHours: < 1 } => Localization.Key("active_now"),
        { TotalDays: < 1 } => Localization.Format(Localization.Key("x_ago"), Localization.Hours((int)absence.TotalHours)),
        _ => Localization.Format(Localization.Key("x_ago"), Localization.Days((int)absence.TotalDays)),
    };

    private void ShowFriendship()
    {
        if (Request?.ProfileData is not { } profile)
            return;
        Status.LocalizedString = FriendsModule.GetStatusText(_social.FriendsModule.GetUser(profile.UserId));
        FriendButton.Show(_stage, profile.UserId);
        VisitButton.Object.IsActive = !_social.VisitingModule.IsVisiting;
    }

    private void ShowRank(LeaderboardEntry? entry, bool isLoading)
    {
        Spinner.Object.IsActive = isLoading;
        Medals.Object.IsActive = entry != null;
        Rank.LocalizedString = entry == null ? null : Localization.Concat(Localization.Integer(entry.Rank + 1), Localization.Literal("."));
        if (entry != null)
            Medals.Show(entry);
    }

    private void Visit()
    {
        var userId = Request!.ProfileData.UserId;
        _stage.Game.PopupManager.CloseAllPopups();
        _social.VisitingModule.StartVisiting(userId);
    }
}
