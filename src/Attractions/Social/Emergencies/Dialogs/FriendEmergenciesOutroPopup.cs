using System.Collections;
using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

public sealed class FriendEmergenciesOutroPopup : Popup<FriendEmergenciesOutroPopupRequest>, IPopupTemplate
{
    private const float SharingDelay = 0.6f, SharingTime = 0.66f, SharingHeight = 84;

    private SocialFeaturesManager _social = null!;
    private PopupManager _popupManager = null!;

    public required EmergencySpeaker Speaker { get; init; }

    public required QVBText Banner { get; init; }

    /// <summary>What the player has earned.</summary>
    public required Sign Earned { get; init; }

    /// <summary>What the friend gets too, and shares.</summary>
    public required Sign Shared { get; init; }

    public required SceneObject SharedRow { get; init; }

    public required AvatarView Friend { get; init; }

    /// <summary>Goes from the friend to the player.</summary>
    public required Image Flying { get; init; }

    /// <summary>What postcards are for.</summary>
    public required SceneObject Purpose { get; init; }

    public required SceneObject InviteRow { get; init; }

    public required QVBText InviteText { get; init; }

    public required QVBButton InviteButton { get; init; }

    public required SceneObject InvitedMark { get; init; }

    public override string AnalyticsScreenName => "friend_emergency_outro";

    public static Popup Create()
    {
        var (earned, shared, friend, flying) = (Build.Reward("postcard", size: 116), Build.Reward("postcard", size: 88), AvatarView.Create(76), Build.Icon("postcard", 88));
        var sharedRow = Build.Row(Build.Tight, friend, shared);
        var (text, invite, mark) = (Build.Body().Wrapped(), Build.Little("add_friend"), Build.Icon("done", 60));
        var inviteRow = Build.Row(Build.Near, text.Grow(), invite, mark);
        var purpose = Build.Small("currencytype_friendpoint_use").Wrapped();
        var speaker = EmergencySpeaker.Create(Build.Row(Build.Edge, earned, sharedRow).Centred(), purpose, inviteRow);
        var banner = Build.Hero();
        flying.Object.IsActive = false;
        var popup = new FriendEmergenciesOutroPopup
        {
            Speaker = speaker,
            Banner = banner,
            Earned = earned,
            Shared = shared,
            SharedRow = sharedRow.Object,
            Friend = friend,
            Flying = flying,
            Purpose = purpose.Object,
            InviteRow = inviteRow.Object,
            InviteText = text,
            InviteButton = invite,
            InvitedMark = mark.Object,
        };
        speaker.Button.Clicked += popup.OnCloseClicked;
        invite.Clicked += popup.Invite;
        return popup.AtFoot(speaker).Over(Build.Banner(banner), 0.5f, 0, 0, 130).With(flying, 0, 0);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_social, _popupManager) = (stage.Game.Get<SocialFeaturesManager>(), stage.Game.PopupManager);
    }

    protected override void OnPopupOpen(FriendEmergenciesOutroPopupRequest request)
    {
        var (profile, isFriend) = (_social.GetProfileData(request.Friend.UserId), request.Friend.FriendStatus is EGameFriendStatus.Friends);
        var (earned, shared) = (request.Rewards.GetValue(CurrencyType.FriendPoint), request.SocialRewards.GetValue(CurrencyType.FriendPoint));
        Banner.LocalizedString = Localization.Key(request.Outro.Banner);
        Speaker.Title.Object.IsActive = false;
        Speaker.Show(request.Outro.Character, profile);
        Speaker.Say(request.Outro.Text, profile, "continue_message_simple");
        Earned.Object.IsActive = Purpose.IsActive = request.IsSuccess;
        Earned.Words!.LocalizedString = Localization.Integer(earned);
        SharedRow.IsActive = isFriend && request.IsSuccess && shared > 0;
        Shared.Words!.LocalizedString = Localization.Integer(shared);
        Friend.Show(profile);
        InviteRow.IsActive = !isFriend;
        InviteText.LocalizedString = Localization.Format(Localization.Key("send_friend_request_for_reward"), Localization.Literal(request.Friend.DisplayName));
        InviteButton.Object.IsActive = request.Friend.FriendStatus is EGameFriendStatus.None;
        InvitedMark.IsActive = Flying.Object.IsActive = false;
        if (SharedRow.IsActive)
            StartRoutine(Share(earned + shared));
    }

    private IEnumerator Share(long total)
    {
        yield return new WaitSeconds(SharingDelay);
        Flying.Object.IsActive = true;
        for (var time = 0f; time < SharingTime; time += Application.Current.Clock.Delta)
        {
            var way = Ease.InOut(time / SharingTime);
            Flying.Transform.WorldPosition = Vector3.Lerp(Shared.Transform.WorldPosition, Earned.Transform.WorldPosition, way);

            // Over what lies between them.
            Flying.Transform.Position += new Vector3(0, SharingHeight * MathF.Sin(MathF.PI * way), 0);
            yield return null;
        }
        Flying.Object.IsActive = false;
        Earned.Words!.LocalizedString = Localization.Integer(total);
        AudioManager.PlayClip(Clip.RewardPling);
    }

    private void Invite()
    {
        if (Request is not { } request)
            return;
        _social.FriendsModule.InviteFriendSuggestion(request.Friend.UserId, () =>
        {
            (InviteButton.Object.IsActive, InvitedMark.IsActive) = (false, true);
            _popupManager.RequestInActiveSequence(new GenericPopupRequest("friend_suggestions_sent_request").SetTexts(
                Localization.Key("friend_request"),
                Localization.Format(Localization.Key("friend_request_sent"), Localization.Literal(request.Friend.DisplayName))));
        });
    }
}
