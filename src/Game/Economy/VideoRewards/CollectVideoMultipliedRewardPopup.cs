using Harborside.Game.Ads;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>A reward that a film makes larger, once. Taking it is what pays; leaving in another way doesn't.</summary>
public sealed class CollectVideoMultipliedRewardPopup : Popup<CollectVideoMultipliedRewardPopupRequest>
{
    private readonly Image _icon = Build.Icon("", 150);
    private readonly QVBText _name = Build.Heading().Middle();

    // What it is for.
    private readonly QVBText _purpose = Build.Body().Quiet().Middle().Wrapped();
    private readonly TextBadge _multiplier = Build.Burst(size: 110);
    private readonly QVBText _offer = Build.Strong().Middle().Wrapped();
    private readonly CurrencyAmountView _amount;
    private Action? _onCollect;

    public CollectVideoMultipliedRewardPopup(GameStage stage)
    {
        WatchVideoButton = new WatchVideoButton(
            stage.Game.PopupManager, "watch_video", () => Request?.VideoMultipliedReward.MultiplyWithVideo() != false).High(92);
        var amount = Build.Hero().Middle();
        _amount = new CurrencyAmountView(amount);
        CollectButton.Clicked += Collect;
        this.In(Build.Window(
            "for_you",
            Tone.Purple,
            Build.Column(Build.Near, _icon.With(_multiplier, 0.98f, 0.12f), Build.Column(0, amount, _name, _purpose), _offer),
            footer: Build.Row(Build.Near, WatchVideoButton, CollectButton.Grow()),
            width: Build.Narrow,
            canClose: false));
    }

    public WatchVideoButton WatchVideoButton { get; }

    public QVBButton CollectButton { get; } = Build.Button("collect").High(92);

    public override string AnalyticsScreenName => "daily_reward_collect";

    protected override void OnPopupOpen(CollectVideoMultipliedRewardPopupRequest request)
    {
        var (reward, currency) = (request.VideoMultipliedReward, request.VideoMultipliedReward.DividedCurrency);
        _onCollect = request.OnCollect;
        Listen(ShowMultiplied, on => reward.RewardMultipliedEvent += on, on => reward.RewardMultipliedEvent -= on);
        _icon.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(currency, CurrencySpriteType.Special);
        _amount.Initialize(currency);
        ShowName(currency);
        _multiplier.Hide();
        _offer.LocalizedString = reward.OfferText;
        WatchVideoButton.Initialize(reward.VideoAdsManager);
        ToggleVideo(!reward.IsMultiplied);
        if (reward.IsMultiplied)
            ShowMultiplied();
    }

    private void ShowName(Currency currency)
    {
        _name.LocalizedString = CurrencySpriteAssetCollection.GetAsset(currency).GetLocalization(currency.Value);
        _purpose.LocalizedString = CurrencySpriteAssetCollection.GetPurpose(currency.ToCurrencyType());
        _purpose.Object.IsActive = _purpose.LocalizedString != null;
    }

    // All at once: who comes back from the film reads the first number that he sees.
    private void ShowMultiplied()
    {
        var reward = Request!.VideoMultipliedReward;
        ToggleVideo(isOffered: false);
        _amount.SetAmount(reward.Currency.Value);
        ShowName(reward.Currency);
        _multiplier.ShowMultiplier(reward.Multiplier, animated: false);
    }

    private void ToggleVideo(bool isOffered) => (WatchVideoButton.IsOffered, _offer.Object.IsActive) =
        (isOffered, isOffered && Request!.VideoMultipliedReward.VideoAdsManager.IsReady);

    private void Collect()
    {
        AudioManager.PlayClip(Clip.QuestComplete);
        var onCollect = _onCollect;
        _onCollect = null;
        ClosePopup();
        onCollect?.Invoke();
    }
}
