using System.Collections;
using Harborside.Game.Ads;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <param name="friend">The friend whose islands the player has visited.</param>
/// <param name="reward">The friend points collected there. The player has them already; a video doubles them.</param>
public sealed class FriendBuildingRewardPopupRequest(Friend friend, VideoMultipliedReward reward) : PopupRequest(PopupDismissableType.None)
{
    public Friend Friend => friend;

    public VideoMultipliedReward MultipliedReward => reward;
}

/// <summary>
/// Shown at the end of a visit: the friend points that the player has collected, and the offer to double them with a video.
/// </summary>
public sealed class FriendBuildingRewardPopup : Popup<FriendBuildingRewardPopupRequest>
{
    private const float PauseSeconds = 0.2f;

    private readonly InputDisableRequest _inputDisableRequest = new(InputDisableRequestSource.FriendBuildingRewardPopup, InputHandlerFlags.All);
    private readonly InputDisableRequestHandler _inputDisableRequestHandler;
    private readonly SocialFeaturesManager _social;
    private readonly AvatarView _avatar = new(200);
    private readonly QVBText _text = Build.Heading().Middle().Wrapped(), _offer = Build.Strong().Middle().Wrapped();
    private readonly AnimatedCurrencyAmountView _amount;
    private readonly TextBadge _multiplier = Build.Burst(size: 92);
    private readonly WatchVideoButton _watchVideoButton;
    private readonly CurrencyAnimationSource _source;

    public FriendBuildingRewardPopup(GameStage stage)
    {
        (_inputDisableRequestHandler, _social) = (stage.InputDisableRequestHandler, stage.Game.SocialFeaturesManager);
        var amount = Build.Hero();
        _amount = new AnimatedCurrencyAmountView(amount);
        _watchVideoButton = new WatchVideoButton(stage.Game.PopupManager, "watch_video", () => Request?.MultipliedReward.MultiplyWithVideo() != false).High(92);
        CollectButton.Clicked += Collect;
        var postcard = Build.Icon("postcard", 110);
        _source = postcard.Object.Add(new CurrencyAnimationSource());
        var earned = Build.Row(Build.Near, postcard, amount.Centred(), _multiplier.Centred()).Centred();
        this.In(Build.PopupFrame(
            "friend_points_info",
            Tone.Purple,
            Build.Column(Build.Near, _avatar.Centred(), _text, earned, _offer),
            Build.Row(Build.Near, _watchVideoButton.Grow(), CollectButton.Grow()),
            width: Build.Narrow,
            canClose: false));
        Window!.EnterButton = CollectButton;
    }

    /// <summary>Raised with the friend points when the player collects them without having doubled them.</summary>
    public event Action<Reward>? FriendPointsRewardedEvent;

    public QVBButton CollectButton { get; } = Build.Button("collect").High(92);

    public override string AnalyticsScreenName => "friend_building_reward";

    protected override void OnPopupOpen(FriendBuildingRewardPopupRequest request)
    {
        var reward = request.MultipliedReward;
        Listen(ShowMultiplied, on => reward.RewardMultipliedEvent += on, on => reward.RewardMultipliedEvent -= on);
        _source.Initialize(request);
        _avatar.UpdateVisuals(_social.GetProfileData(request.Friend.UserId));
        _text.LocalizedString = Localization.Format(Localization.Key("earned_rewards_on_x_island"), Localization.Literal(request.Friend.DisplayName));
        _amount.Initialize(reward.Currency);
        _multiplier.Hide();
        _offer.LocalizedString = reward.OfferText;
        _watchVideoButton.Initialize(reward.VideoAdsManager);
        ToggleVideo(!reward.IsMultiplied);
    }

    protected override void OnPopupClosed()
    {
        base.OnPopupClosed();
        _inputDisableRequestHandler.RequestEnableInput(_inputDisableRequest);
    }

    private void ShowMultiplied()
    {
        ToggleVideo(isOffered: false);
        StartRoutine(DoubleRoutine(Request!.MultipliedReward));
    }

    // The player should see the new amount before collecting it.
    private IEnumerator DoubleRoutine(VideoMultipliedReward reward)
    {
        _inputDisableRequestHandler.RequestDisableInput(_inputDisableRequest);
        yield return new WaitSeconds(PauseSeconds);
        _amount.SetAmount(reward.Currency.Value);
        while (_amount.IsAnimating)
            yield return null;
        _multiplier.ShowMultiplier(reward.Multiplier, animated: true);
        yield return new WaitSeconds(PauseSeconds);
        _inputDisableRequestHandler.RequestEnableInput(_inputDisableRequest);
    }

    private void ToggleVideo(bool isOffered)
    {
        _watchVideoButton.IsOffered = _offer.Object.IsActive = isOffered;
        CollectButton.SetInteractableStyle(isOffered ? ButtonStyleType.RectangleLarge_Blue : ButtonStyleType.RectangleLarge_Green);
    }

    // The friend points fly to the home button. The visit ends when they arrive.
    private void Collect()
    {
        if (Request is not { } request)
            return;
        AudioManager.PlayClip(Clip.QuestComplete);
        ClosePopup();
        if (!request.MultipliedReward.IsMultiplied)
            FriendPointsRewardedEvent?.Invoke(new Reward(new Currencies(request.MultipliedReward.Currency)));
        CurrencyAnimationSpawner.Instance!.Spawn(new FlyingCurrencyData(
            request.MultipliedReward.Currency, CurrenciesEarnedReason.FriendPointReward, Multiplier: 1, Delay: 0, request));
    }
}
