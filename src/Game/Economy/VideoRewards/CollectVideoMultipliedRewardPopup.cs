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

    public required TextBadge MultiplierBadge { get; init; }

    public required QVBButton WatchVideoButton { get; init; }

    public required QVBText WatchVideoText { get; init; }

    public required QVBButton CollectButton { get; init; }

    public override string AnalyticsScreenName => "daily_reward_collect";

    public static Popup Create()
    {
        var (icon, amount, badge) = (Build.Icon("", 260), Build.Hero().White().Middle(), Build.Burst(size: 130));
        var name = Build.Heading().White().Middle();
        var watch = Build.Button("watch_video", Tone.Blue, "video").High(92).Wide(440);
        var text = Build.Strong("increase_reward_watch_ad").White().Middle();
        var collect = Build.Button("collect").High(92).Wide(340);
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
            MultiplierBadge = badge,
            WatchVideoButton = watch,
            WatchVideoText = text,
            CollectButton = collect,
        };
        watch.Clicked += () => popup._reward?.MultiplyWithVideo();
        collect.Clicked += popup.Collect;
        return popup.In(
            Build.Feast(Tone.Purple).Lay(
                Build.Fitted(Build.Column(
                    Build.Far, Build.Banner("for_you"), icon.With(badge, 0.98f, 0.12f), Build.Column(0, amount, name), text, Build.Row(Build.Far, watch, collect))),
                Insets.All(Build.Edge)),
            icon);
    }

    protected override void OnPopupOpen(CollectVideoMultipliedRewardPopupRequest request)
    {
        (_reward, _onCollect) = (request.VideoMultipliedReward, request.OnCollect);
        _reward.RewardMultipliedEvent += OnRewardMultiplied;
        CurrencyView.Initialize(_reward.DividedCurrency);
        ShowName(_reward.DividedCurrency);
        MultiplierBadge.Hide();
        ToggleVideo(!_reward.IsMultiplied && _reward.VideoAdsManager.IsReady);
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

    private void ShowName(Currency currency) =>
        Name.LocalizedString = CurrencySpriteAssetCollection.GetAsset(currency).GetLocalization(currency.Value);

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
