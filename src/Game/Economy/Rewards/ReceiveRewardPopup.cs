using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Something has arrived for the player, who takes it by leaving.</summary>
public sealed class ReceiveRewardPopup : Popup<ReceiveRewardPopupRequest>, IPopupTemplate
{
    private Balance _balance = null!;
    private PopupManager _popupManager = null!;
    private NativeSharingButton? _sharing;

    public required QVBText BodyText { get; init; }

    public required RewardRow Items { get; init; }

    public required QVBButton CollectButton { get; init; }

    /// <summary>Only for what lasts. Money comes every minute.</summary>
    public required SceneObject Sky { get; init; }

    public override string AnalyticsScreenName => "receive_currencies";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.ReceiveRewardPopup;

    public static Popup Create()
    {
        var body = Build.Heading().Middle().Wrapped();
        var items = new RewardRow();
        var collect = Build.Button("collect").High(92).Wide(340);
        var sky = Build.Feast();
        var popup = new ReceiveRewardPopup { BodyText = body, Items = items, CollectButton = collect, Sky = sky.Object };
        collect.Clicked += popup.OnCloseClicked;
        items.ShowInfo = popup.ShowInfo;
        popup.In(Build.Window(
            "for_you", Tone.Red, Build.Column(Build.Far, body, Build.Fitted(items)), footer: collect, width: Build.Narrow, canClose: false));
        Placement.Of(sky).IgnoresLayout = true;
        sky.Object.SetParent(popup.Object);
        sky.Object.SiblingIndex = 0;
        return popup;
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        var game = stage.Game;
        (_balance, _popupManager) = (game.Balance, game.PopupManager);
        _sharing = NativeSharingButton.AddTo(this, stage, NativeSharingButtonType.ChallengeReward);
    }

    protected override void OnPopupOpen(ReceiveRewardPopupRequest request)
    {
        _sharing?.Object.IsActive = request.CurrenciesEarnedReason is CurrenciesEarnedReason.WeeklyChallengesEventWeek;
        BodyText.LocalizedString = request.BodyText ?? GetPurpose(request.Reward) ?? Localization.Key("daily_reward_received");
        var count = Items.Show(request.Reward, _balance);
        Window!.Wide(count <= 3 ? Build.Narrow : count <= 5 ? Build.Medium : Build.Full);
        Sky.IsActive = !request.Reward.ContainsOnlyCurrencies || request.Reward.Currencies.Any(currency => currency.ToCurrencyType().IsCrane());
    }

    // Whoever gets something for the first time wants to know what it is for.
    private static ILocalizedString? GetPurpose(Reward reward) =>
        reward is { Buildings.Count: 0, Roads.Count: 0 } && reward.Currencies.ToList() is [var currency]
            ? CurrencySpriteAssetCollection.GetPurpose(currency.ToCurrencyType())
            : null;

    private void ShowInfo(BuildingReward building)
    {
        if (Request != null)
            _popupManager.RequestInActiveSequence(new InfoBuildingPopupRequest(building, Request.BuildingObtainSource));
    }
}
