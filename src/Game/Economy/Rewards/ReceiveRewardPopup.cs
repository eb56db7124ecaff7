using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Shows a reward that the player has received. Closing the popup collects it.</summary>
public sealed class ReceiveRewardPopup : Popup<ReceiveRewardPopupRequest>
{
    private readonly Game _game;
    private readonly QVBText _text = Build.Heading().Middle().Wrapped();
    private readonly RewardsScrollRect _items = new(Build.Full - (4 * Build.Edge));

    // A celebration, but not for plain currencies, which the player receives very often.
    private readonly CelebrationBackground _celebration = Build.Celebration();
    private readonly Tweener _celebrationTweener;
    private readonly NativeSharingButton? _sharing;

    public ReceiveRewardPopup(GameStage stage)
    {
        _game = stage.Game;
        CollectButton.Clicked += OnCloseClicked;
        _items.ShowInfo = ShowInfo;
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
        var count = _items.Show(request.Reward, _game.Balance);
        Window!.Wide(count switch { <= 3 => Build.Narrow, <= 5 => Build.Medium, <= 7 => Build.Large, _ => Build.Full });
        _celebration.Object.IsActive = !request.Reward.ContainsOnlyCurrencies || request.Reward.Currencies.Any(currency => currency.ToCurrencyType().IsCrane());
        _celebrationTweener.PlayFromStart();
    }

    protected override void OnPopupClose(bool instant) => _celebrationTweener.ReverseFromHere();

    private void ShowInfo(BuildingReward building)
    {
        if (Request != null)
            _game.PopupManager.RequestInActiveSequence(new InfoBuildingPopupRequest(building, Request.BuildingObtainSource));
    }
}
