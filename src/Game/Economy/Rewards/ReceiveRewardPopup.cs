using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Something has arrived for the player, who takes it by leaving.</summary>
public sealed class ReceiveRewardPopup : Popup<ReceiveRewardPopupRequest>, IPopupTemplate
{
    private const float ItemSize = 150;

    private readonly List<RewardView> _items = [];
    private Balance _balance = null!;
    private RewardDistributor _rewardDistributor = null!;
    private ReceiveRewardPopupRequest? _uncollected;

    public required QVBText BodyText { get; init; }

    public required Component Items { get; init; }

    public required QVBButton CollectButton { get; init; }

    public override string AnalyticsScreenName => "receive_currencies";

    public static Popup Create()
    {
        var body = Build.Heading().White().Middle();
        var items = Build.Row(Build.Edge);
        var collect = Build.Button("collect").High(92).Wide(340);
        var popup = new ReceiveRewardPopup { BodyText = body, Items = items, CollectButton = collect };
        collect.Clicked += popup.OnCloseClicked;
        return popup.In(
            Build.Feast().Lay(
                Build.Fitted(Build.Column(Build.Edge, Build.Banner("for_you"), body, items, collect)), Insets.All(Build.Edge)),
            items,
            collect);
    }

    public override void Initialize(Model model, PopupViewModel viewModel)
    {
        base.Initialize(model, viewModel);
        (_balance, _rewardDistributor) = (model.Game!.Balance, model.Game.RewardDistributor);
    }

    protected override void OnPopupOpen(ReceiveRewardPopupRequest request)
    {
        _uncollected = request;
        BodyText.LocalizedString = request.BodyText ?? Localization.Key("daily_reward_received");
        var used = 0;
        foreach (var building in request.Reward.Buildings.GroupBy(item => (item.BuildingProperties, item.BuildingImageData.AccessoryIndex)))
            GetItem(used++).Initialize(building.First(), building.Count());
        foreach (var road in request.Reward.Roads)
            GetItem(used++).Initialize(road);
        foreach (var currency in request.Reward.Currencies.Where(currency => _balance.IsCurrencyRegistered(currency.Name)))
            GetItem(used++).Initialize(currency);
        for (var index = 0; index < _items.Count; index++)
            _items[index].Object.IsActive = index < used;
    }

    protected override void OnHandleCloseClicked()
    {
        if (_uncollected is { } request)
        {
            _uncollected = null;
            _rewardDistributor.AddPendingReward(
                request.Reward, request.BuildingObtainSource, request.CurrenciesEarnedReason, earnSource: request.EarnSource);
            request.OnCollect?.Invoke(request.Reward);
        }
        base.OnHandleCloseClicked();
    }

    private RewardView GetItem(int index)
    {
        if (index == _items.Count)
        {
            var item = Build.RewardItem(ItemSize);
            item.Object.SetParent(Items.Object);
            _items.Add(item);
        }
        return _items[index];
    }
}
