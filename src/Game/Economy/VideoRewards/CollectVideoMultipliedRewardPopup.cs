using System.Collections;
using Harborside.Game.Ads;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>
/// Shows a reward that a video can multiply once. Only the button to collect it pays the reward; closing the popup in another way doesn't.
/// </summary>
public sealed class CollectVideoMultipliedRewardPopup : ToggleableInteractionPopup<CollectVideoMultipliedRewardPopupRequest>
{
    private const float SecondsBeforeCounting = 0.2f, SecondsBeforeBadge = 0.2f, SecondsToSee = 0.5f;

    private readonly Image _icon = Build.Icon("", 190);
    private readonly QVBText _name = Build.Heading().Middle();

    // What the player can use the currency for.
    private readonly QVBText _purpose = Build.Body().Quiet().Middle().Wrapped();
    private readonly TextBadge _multiplier = Build.Burst(size: 110);
    private readonly QVBText _offer = Build.Small().Quiet().Middle().Wrapped();
    private readonly AnimatedCurrencyAmountView _amount;

    // The amount without the video, shown beside the picture when the full one appears.
    private readonly QVBText _oldAmount = Build.Heading().Struck().Middle();
    private readonly SpawnedCurrencyParticles _burst;
    private readonly Tweener _collectTweener;
    private Routine? _doubling;

    public CollectVideoMultipliedRewardPopup(GameStage stage)
    {
        WatchVideoButton = new WatchVideoButton(
            stage.Game.PopupManager, "watch", () => Request?.VideoMultipliedReward.MultiplyWithVideo() != false).High(92);
        var amount = Build.Hero().White().Middle();
        (_amount, _burst) = (new AnimatedCurrencyAmountView(amount), new SpawnedCurrencyParticles(_icon));
        _collectTweener = _icon.Object.Add(new Tweener(Tween.Scale(1, 1.2f).Over(0.35f, Ease.ThereAndBack)));
        CollectButton.Clicked += Collect;
        var window = Build.PopupFrame(
            "for_you",
            Tone.Purple,
            Build.Column(
                Build.Near,
                _icon.With(_oldAmount, -0.3f, 0.4f).With(amount, 0.5f, 0.9f).With(_multiplier, 1.25f, 0.25f),
                Build.Gap(Build.Tight),
                Build.Column(0, _name, _purpose),
                _offer),
            footer: Build.Row(Build.Near, WatchVideoButton, CollectButton.Grow()),
            width: Build.Narrow);
        window.Object.Add(CanvasGroup);
        window.EnterButton = CollectButton;
        this.In(window);
    }

    public WatchVideoButton WatchVideoButton { get; }

    public QVBButton CollectButton { get; } = Build.Button("collect").High(92);

    public override string AnalyticsScreenName => "daily_reward_collect";

    protected override void OnPopupOpen(CollectVideoMultipliedRewardPopupRequest request)
    {
        base.OnPopupOpen(request);
        Window!.CloseButton!.Object.IsActive = request.Dismissable != PopupDismissableType.None;
        var (reward, currency) = (request.VideoMultipliedReward, request.VideoMultipliedReward.DividedCurrency);
        Listen(ShowMultiplied, on => reward.RewardMultipliedEvent += on, on => reward.RewardMultipliedEvent -= on);
        _icon.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(currency, CurrencySpriteType.Special);
        _amount.Initialize(currency);
        _oldAmount.LocalizedString = Localization.Integer(currency.Value);
        _oldAmount.Object.IsActive = false;
        ShowName(currency);
        _multiplier.Hide();
        _offer.LocalizedString = reward.OfferText;
        WatchVideoButton.Initialize(reward.VideoAdsManager);
        ToggleVideo(!reward.IsMultiplied);
        if (reward.IsMultiplied)
            ShowMultiplied();
    }

    protected override void OnPopupClose(bool instant)
    {
        _doubling?.Stop();
        base.OnPopupClose(instant);
    }

    private void ShowName(Currency currency)
    {
        _name.LocalizedString = Localization.FirstCharToUpper(CurrencySpriteAssetCollection.GetAsset(currency).GetLocalization(currency.Value));
        _purpose.LocalizedString = CurrencySpriteAssetCollection.GetPurpose(currency.ToCurrencyType());
        _purpose.Object.IsActive = _purpose.LocalizedString != null;
    }

    private void ShowMultiplied()
    {
        ToggleVideo(isOffered: false);
        _doubling?.Stop();
        _doubling = StartRoutine(DoubleRoutine(Request!.VideoMultipliedReward));
    }

    private IEnumerator DoubleRoutine(VideoMultipliedReward reward)
    {
        yield return new WaitSeconds(SecondsBeforeCounting);
        _oldAmount.Object.IsActive = true;
        _amount.SetAmount(reward.Currency.Value);
        while (_amount.IsAnimating)
            yield return null;
        ShowName(reward.Currency);
        _collectTweener.PlayFromStart();
        yield return new WaitSeconds(SecondsBeforeBadge);
        _multiplier.ShowMultiplier(reward.Multiplier, animated: true);
    }

    private void ToggleVideo(bool isOffered)
    {
        WatchVideoButton.IsOffered = isOffered;
        _offer.Object.IsActive = isOffered && Request!.VideoMultipliedReward.VideoAdsManager.IsReady;
    }

    private void Collect()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (Interactable)
            StartRoutine(CollectRoutine(Request!));
    }

    private IEnumerator CollectRoutine(CollectVideoMultipliedRewardPopupRequest request)
    {
        Interactable = false;
        AudioManager.PlayClip(Clip.QuestComplete);
        _burst.Play(request.VideoMultipliedReward.Currency);
        _collectTweener.PlayFromStart();
        while (_collectTweener.IsPlaying)
            yield return null;
        yield return new WaitSeconds(SecondsToSee);
        ClosePopup();
        request.OnCollect?.Invoke();
    }
}
