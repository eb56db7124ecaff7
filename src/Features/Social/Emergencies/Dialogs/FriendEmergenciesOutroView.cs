using System.Collections;
using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

public sealed class FriendEmergenciesOutroView : Popup<FriendEmergenciesOutroDialogRequest>
{
    private const float BannerSeconds = 0.8f, SharingDelay = 0.6f, SharingTime = 0.66f, SharingHeight = 84, RewardSize = 104;

    private readonly SocialFeaturesManager _social;
    private readonly PopupManager _popupManager;
    private readonly CinematicHUD _cinematicHUD;
    private readonly FriendEmergenciesBalloonView _speaker;
    private readonly QVBText _banner = Build.Hero();
    private readonly Tweener _bannerTweener;

    // The friend points earned by the player, and the extra points that player and friend both get.
    private readonly IconLabel _earned = Build.Reward("postcard", size: RewardSize), _shared = Build.Reward("postcard", size: RewardSize);
    private readonly Tweener _arrival;
    private readonly Component _rewardRow, _sharedRow;
    private readonly AvatarView _friend = new(76);

    // The friend point that flies from the shared reward to the player's.
    private readonly Image _flying = Build.Icon("postcard", RewardSize);

    // Explains what friend points are for.
    private readonly QVBText _purpose = Build.Small("currencytype_friendpoint_use").Wrapped();
    private readonly Component _inviteRow;
    private readonly QVBText _inviteText = Build.Body().Wrapped();
    private readonly QVBButton _inviteButton = Build.Button("add_friend", Tone.Blue);
    private readonly Image _invitedMark = Build.Icon("done", 60);
    private CinematicHUDRequest? _bars;

    public FriendEmergenciesOutroView(GameStage stage)
    {
        _social = stage.Game.SocialFeaturesManager;
        _popupManager = stage.Game.PopupManager;
        _cinematicHUD = stage.CinematicHUD;
        _arrival = _earned.Bounce();
        _sharedRow = Build.Row(Build.Tight, _friend, _shared);
        _inviteRow = Build.Row(Build.Near, _inviteText.Grow(), _invitedMark);
        _rewardRow = Build.Row(Build.Far, _earned, _sharedRow, _purpose.Grow());
        _speaker = new FriendEmergenciesBalloonView(_inviteButton, _rewardRow, _inviteRow);
        _speaker.Button.Clicked += OnCloseClicked;
        _inviteButton.Clicked += Invite;
        var banner = Build.Banner(_banner);
        _bannerTweener = banner.Object.Add(new Tweener(Tween.Scale(0.6f, 1).Over(0.35f, Ease.BackOut), Tween.Fade(0, 1).Over(0.1f, Ease.Linear)));
        this.AtBottom(_speaker).Over(banner, 0.5f, 0, 0, 130).With(_flying, 0, 0);
    }

    public override string AnalyticsScreenName => "friend_emergency_outro";

    protected override void OnPopupOpen(FriendEmergenciesOutroDialogRequest request)
    {
        if (FriendEmergenciesDialogSettings.GetSettingsAsset<FriendEmergenciesOutroDialogSettingsAsset>(request.DialogType) is not { } settings)
        {
            Log.Error($"No settings found for {request.DialogType}");
            ClosePopup();
            return;
        }
        if (request.IsPartial)
            settings = settings.Partial ?? settings;
        _cinematicHUD.Show(_bars = settings.CinematicHUDRequest);
        var (profile, isFriend) = (_social.GetProfileData(request.Friend.UserId), request.Friend.FriendStatus is EGameFriendStatus.Friends);
        var (earned, shared) = (request.Rewards.GetValue(CurrencyType.FriendPoint), request.SocialRewards.GetValue(CurrencyType.FriendPoint));
        var isSharing = isFriend && request.IsSuccess && shared > 0;
        _banner.LocalizedString = Localization.Key(settings.BannerText);
        _speaker.Show(settings, profile);
        _rewardRow.Object.IsActive = request.IsSuccess;
        _earned.Words!.LocalizedString = Localization.Integer(earned);
        _sharedRow.Object.IsActive = isSharing;
        _shared.Words!.LocalizedString = Localization.Integer(shared);
        _friend.UpdateVisuals(profile);
        _inviteRow.Object.IsActive = !isFriend;
        _inviteText.LocalizedString = Localization.Format(Localization.Key("send_friend_request_for_reward"), Localization.Literal(request.Friend.DisplayName));
        _inviteButton.Object.IsActive = request.Friend.FriendStatus is EGameFriendStatus.None;
        _invitedMark.Object.IsActive = _flying.Object.IsActive = false;
        _speaker.Object.IsActive = false;
        _bannerTweener.PlayFromStart();
        StartRoutine(Speak(isSharing ? earned + shared : null));
    }

    protected override void OnPopupClose(bool instant)
    {
        if (_bars != null)
            _cinematicHUD.Hide(_bars);
        base.OnPopupClose(instant);
    }

    /// <summary>Shows the dialog below the banner with the result, then lets the shared reward fly to the player's.</summary>
    /// <param name="total">Both rewards together; null if nothing is shared.</param>
    private IEnumerator Speak(long? total)
    {
        yield return new WaitSeconds(BannerSeconds);
        _speaker.Object.IsActive = true;
        if (total == null)
            yield break;
        yield return new WaitSeconds(SharingDelay);
        _flying.Object.IsActive = true;
        for (var time = 0f; time < SharingTime; time += Application.Current.Clock.Delta)
        {
            var way = Ease.InOut(time / SharingTime);
            _flying.Transform.WorldPosition = Vector3.Lerp(_shared.Transform.WorldPosition, _earned.Transform.WorldPosition, way);

            // Flies in an arc.
            _flying.Transform.Position += new Vector3(0, SharingHeight * MathF.Sin(MathF.PI * way), 0);
            yield return null;
        }
        _flying.Object.IsActive = false;
        _earned.Words!.LocalizedString = Localization.Integer(total.Value);
        _arrival.PlayFromStart();
        AudioManager.PlayClip(Clip.RewardPling);
    }

    private void Invite()
    {
        if (Request is not { } request)
            return;
        _social.FriendsModule.InviteFriendSuggestion(request.Friend.UserId, () =>
        {
            (_inviteButton.Object.IsActive, _invitedMark.Object.IsActive) = (false, true);
            _popupManager.RequestInActiveSequence(new GenericPopupRequest("friend_suggestions_sent_request").SetTexts(
                Localization.Key("friend_request"),
                Localization.Format(Localization.Key("friend_request_sent"), Localization.Literal(request.Friend.DisplayName))));
        });
    }
}
