using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Shows a reward that the player has received. Closing the popup collects it.</summary>
public sealed class ReceiveRewardPopup : Popup<ReceiveRewardPopupRequest>
{
    private readonly QVBText _text = Build.Heading().Middle().Wrapped();
    private readonly ReceiveRewardRecyclerScrollRect _items;

    // A celebration, but not for plain currencies, which the player receives very often.
    private readonly CelebrationBackground _celebration = Build.Celebration();
    private readonly Tweener _celebrationTweener;
    private readonly NativeSharingButton? _sharing;

    public ReceiveRewardPopup(GameStage stage)
    {
        _items = ReceiveRewardRecyclerScrollRect.Create(stage.Game.PopupManager, stage.RewardDistributorView);
        CollectButton.Clicked += OnCloseClicked;
        this.In(Build.PopupFrame(
            "for_you", Tone.Red, Build.Column(Build.Far, _text, Build.ScaleToFit(_items)), footer: CollectButton, width: Build.Narrow, canClose: false));
        Placement.Of(_celebration).IgnoresLayout = true;
        _celebration.Object.SetParent(Object);
        _celebration.Object.SiblingIndex = 0;
        _celebrationTweener = _celebration.Object.Add(new Tweener(Tween.Fade(0, 1).Over(0.11f, Ease.Linear)));
        _sharing = NativeSharingButton.AddTo(this, stage, NativeSharingButtonType.ChallengeReward);
    }

    public QVBButton CollectButton { get; } = Build.Button("collect").High(92).Wide(340);

    public override string AnalyticsScreenName => "receive_currencies";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.ReceiveRewardPopup;

    protected override void OnPopupOpen(ReceiveRewardPopupRequest request)
    {
        _sharing?.Object.IsActive = request.CurrenciesEarnedReason is CurrenciesEarnedReason.WeeklyChallengesEventWeek;
        _text.LocalizedString = request.BodyText ?? Localization.Key("daily_reward_received");
        _items.Initialize(request.Reward, request.BuildingObtainSource);
        var (count, size) = (_items.Elements!.Count, ReceiveRewardRecyclerScrollRect.ElementSize);
        var width = count switch { <= 1 => Build.Narrow, 2 => Build.Medium, 3 => Build.Large, _ => Build.Full };
        Window!.Wide(width);
        _items.Wide(Math.Clamp(count * (size.X + Build.Near), 0, width - (4 * Build.Edge))).High(size.Y);
        _celebration.Object.IsActive = !request.Reward.ContainsOnlyCurrencies || request.Reward.Currencies.Any(currency => currency.ToCurrencyType().IsCrane());
        _celebrationTweener.PlayFromStart();
    }

    protected override void OnPopupClose(bool instant) => _celebrationTweener.ReverseFromHere();

    protected override void OnPopupClosed()
    {
        _items.Deinitialize();
        base.OnPopupClosed();
    }
}
