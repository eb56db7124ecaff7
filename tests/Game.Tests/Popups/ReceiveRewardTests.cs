using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Popups;

public sealed class ReceiveRewardTests : IDisposable
{
    private readonly PopupStage _stage = new();
    private readonly ReceiveRewardPopup _popup;
    private readonly RewardsScrollRect _rewards;
    private int _paid;

    public ReceiveRewardTests()
    {
        _stage.Popups.RequestSinglePopup(new ReceiveRewardPopupRequest(
            new Reward(Currencies.Parse("Cash,100,Gold,5,SilverKey,2,GoldKey,1")),
            CurrenciesEarnedReason.UnitTest,
            BuildingObtainSource.Unknown,
            onCollect: _ => _paid++));
        _stage.Look.Frames(2);
        _popup = Assert.IsType<ReceiveRewardPopup>(_stage.View.TopPopup);
        _rewards = _popup.Object.GetInChildren<RewardsScrollRect>().Single();
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Rewards_come_one_by_one()
    {
        List<int> seen = [];
        for (var frame = 0; frame < 120; frame++)
        {
            _stage.Look.Frames(1);
            if (CountShown() is var count && count != seen.LastOrDefault())
                seen.Add(count);
        }
        _stage.Look.Picture("rewards-one-by-one");
        Assert.Equal([1, 2, 3, 4], seen);
    }

    [Fact]
    public void Who_clicks_sees_all_rewards_at_once()
    {
        _stage.Look.Frames(20);
        Assert.InRange(CountShown(), 0, 2);
        _stage.Look.Press(_rewards, lifts: false);
        _stage.Look.Press(_rewards);
        Assert.Equal((4, 0), (CountShown(), _paid));
    }

    [Fact]
    public void Nobody_has_to_wait_for_his_rewards()
    {
        _popup.CollectButton.Click();
        _stage.Look.Frames(30);
        Assert.Equal((1, false), (_paid, _popup.IsOpen));
    }

    private int CountShown() => _rewards.Items.Count(item => item.Object.Get<CanvasGroup>()?.Alpha > 0.5f);
}
