using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>A reward that a film makes larger, once. Taking it is what pays; leaving in another way doesn't.</summary>
public sealed class CollectVideoMultipliedRewardPopup : Popup<CollectVideoMultipliedRewardPopupRequest>, IPopupTemplate
{
    private VideoMultipliedReward? _reward;
    private Action? _onCollect;

    public required CurrencyView CurrencyView { get; init; }

    public required AnimatedCurrencyAmountView AmountView { get; init; }

    public required QVBText Name { get; init; }

    /// <summary>What it is for.</summary>
    public required QVBText Purpose { get; init; }

    public required TextBadge MultiplierBadge { get; init; }

    public required QVBButton WatchVideoButton { get; init; }

    public required QVBText WatchVideoText { get; init; }

    public required QVBButton CollectButton { get; init; }

    public override string AnalyticsScreenName => "daily_reward_collect";

    public static Popup Create()
    {
        var (icon, amount, badge) = (Build.Icon("", 150), Build.Hero().Middle(), Build.Burst(size: 110));
        var (name, purpose) = (Build.Heading().Middle(), Build.Body().Quiet().Middle().Wrapped());
        var watch = Build.Button("watch_video", Tone.Blue, "video").High(92);
        var text = Build.Strong("increase_reward_watch_ad").Middle();
        var collect = Build.Button("collect").High(92);
        var amountView = amount.Object.Add(new AnimatedCurrencyAmountView
        {
            AmountText = amount,
            NumberTweener = amount.Object.Add(new NumberTweener()),
        });
        var popup = new CollectVideoMultipliedRewardPopup
        {
            CurrencyView = icon.Object.Add(new CurrencyView
            {
                CurrencyComponents =
                [
                    icon.Object.Add(new CurrencyIconView { Icon = icon, CurrencySpriteType = CurrencySpriteType.Special }), amountView,
                ],
            }),
            AmountView = amountView,
            Name = name,
            Purpose = purpose,
            MultiplierBadge = badge,
            WatchVideoButton = watch,
            WatchVideoText = text,
            CollectButton = collect,
        };
        watch.Clicked += () => popup._reward?.MultiplyWithVideo();
        collect.Clicked += popup.Collect;
        return popup.In(Build.Window(
            "for_you", Tone.Purple, Build.Column(Build.Near, icon.With(badge, 0.98f, 0.12f), Build.Column(0, amount, name, purpose), text),
            footer: Build.Row(Build.Near, watch.Grow(), collect.Grow()), width: Build.Narrow, canClose: false));
    }

    protected override void OnPopupOpen(CollectVideoMultipliedRewardPopupRequest request)
    {
        (_reward, _onCollect) = (request.VideoMultipliedReward, request.OnCollect);
        _reward.RewardMultipliedEvent += OnRewardMultiplied;
        CurrencyView.Initialize(_reward.DividedCurrency);
        ShowName(_reward.DividedCurrency);
        MultiplierBadge.Hide();
        ToggleVideo(_reward.IsOfferable);
        if (_reward.IsMultiplied)
            OnRewardMultiplied();
    }

    protected override void OnPopupClosed()
    {
        Release();
        base.OnPopupClosed();
    }

    protected override void OnDestroyed()
    {
        Release();
        base.OnDestroyed();
    }

    private void ShowName(Currency currency)
    {
        Name.LocalizedString = CurrencySpriteAssetCollection.GetAsset(currency).GetLocalization(currency.Value);
        Purpose.LocalizedString = CurrencySpriteAssetCollection.GetPurpose(currency.ToCurrencyType());
        Purpose.Object.IsActive = Purpose.LocalizedString != null;
    }

    private void OnRewardMultiplied()
    {
        ToggleVideo(isOffered: false);
        AmountView.SetAmount(_reward!.Currency.Value);
        ShowName(_reward.Currency);
        MultiplierBadge.ShowMultiplier(_reward.Multiplier, animated: true);
    }

    private void ToggleVideo(bool isOffered) => WatchVideoButton.Object.IsActive = WatchVideoText.Object.IsActive = isOffered;

    private void Collect()
    {
        if (_reward is { IsMultiplied: false } single)
            single.VideoAdsManager.Refuse();
        AudioManager.PlayClip(Clip.QuestComplete);
        var onCollect = _onCollect;
        _onCollect = null;
        ClosePopup();
        onCollect?.Invoke();
    }

    private void Release()
    {
        if (_reward != null)
            _reward.RewardMultipliedEvent -= OnRewardMultiplied;
        _reward = null;
    }
}
