using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.Tests.Popups;

public sealed class ReceiveRewardTests : IDisposable
{
    private readonly PopupStage _stage = new();
    private readonly ReceiveRewardPopup _popup;
    private readonly RewardDistributorView _distributorView;
    private int _paid;

    public ReceiveRewardTests()
    {
        _distributorView = new RewardDistributorView(_stage.Game.Balance, _stage.Game.BuildingsManager);
        _stage.Popups.RequestSinglePopup(new ReceiveRewardPopupRequest(
            new Reward(Currencies.Parse("Cash,100,Gold,5,SilverKey,2,GoldKey,1")),
            CurrenciesEarnedReason.UnitTest,
            BuildingObtainSource.Unknown,
            onCollect: _ => _paid++));
        _stage.Window.Frames(2);
        _popup = Assert.IsType<ReceiveRewardPopup>(_stage.View.TopPopup);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Rewards_appear_one_by_one()
    {
        List<int> seen = [];
        for (var frame = 0; frame < 120; frame++)
        {
            _stage.Window.Frames(1);
            if (_popup.Object.GetInChildren<ReceiveRewardFrameView>().Count(IsShown) is var count && count != seen.LastOrDefault())
                seen.Add(count);
        }
        _stage.Window.Picture("rewards-one-by-one");
        Assert.Equal([1, 2, 3, 4], seen);
    }

    [Fact]
    public void Click_on_a_list_shows_all_currencies_at_once()
    {
        var list = PutList("Cash,100,Gold,5,SilverKey,2,GoldKey,1");
        _stage.Window.Frames(20);
        Assert.InRange(CountShown(), 0, 2);
        _stage.Window.Press(list, lifts: false);
        _stage.Window.Press(list);
        Assert.Equal(4, CountShown());

        int CountShown() => list.Items.Count(IsShown);
    }

    [Fact]
    public void Rewards_can_be_collected_before_all_are_shown()
    {
        _popup.CollectButton.Click();
        _stage.Window.Frames(30);
        Assert.Equal((1, false), (_paid, _popup.IsOpen));
    }

    [Fact]
    public void Reward_list_centres_one_reward_after_a_drag()
    {
        var list = PutList("Cash,100,Gold,5,SilverKey,2,GoldKey,1,Token,3,XP,9");
        _stage.Window.Frames(180);
        List<RewardScrollRectItem> focused = [];
        list.FocusedItemChangedEvent += () => focused.Add(list.FocusedItem);
        var point = _stage.Window.Camera.WorldToScreen(new Vector3(list.Object.Rect.GetWorldRect().Centre, 0));
        Send(InputKind.PointerDown, 0);
        for (var step = 1; step <= 10; step++)
            Send(InputKind.PointerMove, -20 * step);
        _stage.Window.Frames(30);
        Send(InputKind.PointerUp, -200);
        _stage.Window.Frames(90);
        var middle = Assert.Single(focused);
        Assert.Equal(list.Items[3], middle);
        Assert.Equal(list.Viewport.GetWorldRect().Centre.X, middle.Object.Rect.GetWorldRect().Centre.X, 1f);

        void Send(InputKind kind, float way)
        {
            _stage.Window.Application.Input.Add(new InputEvent(kind) { Position = point + new Vector2(way, 0), Button = PointerButton.Left });
            _stage.Window.Frames(1);
        }
    }

    [Fact]
    public void Reward_without_visible_contents_causes_no_exception()
    {
        var list = PutList("Cash,5");
        var (thread, faults) = (Environment.CurrentManagedThreadId, new List<string>());
        Log.Logged += Keep;
        try
        {
            list.Show(new Currencies(Currency.TicketCurrency(5)), _distributorView);
            Assert.Empty(list.Items);
            _stage.Window.Frames(60);
        }
        finally
        {
            Log.Logged -= Keep;
        }
        Assert.Empty(faults);

        void Keep(LogEntry entry)
        {
            if (entry.Type is LogType.Exception && Environment.CurrentManagedThreadId == thread)
                faults.Add(entry.Text);
        }
    }

    private static bool IsShown(Component item) => item.Object.Get<CanvasGroup>()?.Alpha > 0.5f;

    private RewardsScrollRect PutList(string currencies)
    {
        _popup.CollectButton.Click();
        _stage.Window.Frames(30);
        var list = new RewardsScrollRect(width: 400);
        _stage.Window.Put(list, 600, 300, 400, 150);
        list.Show(Currencies.Parse(currencies), _distributorView);
        return list;
    }
}
