using Harborside.Game.Popups;

namespace Harborside.Game.Tests.Popups;

public sealed class PopupManagerTests
{
    private readonly PopupManager _popups = new();
    private readonly List<string> _events = [];

    public PopupManagerTests()
    {
        _popups.PopupOpenedEvent += request => _events.Add($"opened {request}");
        _popups.CurrentPopupChangedEvent += request => _events.Add($"current {request}");
        _popups.PopupClosedEvent += (request, _) => _events.Add($"closed {request}");
    }

    [Fact]
    public void Sequences_follow_one_another_and_grow_while_they_are_shown()
    {
        var (p, q, r) = (new Request("P"), new Request("Q"), new Request("R"));
        _popups.RequestSinglePopup(p);
        _popups.RequestSinglePopup(q);
        _popups.RequestInActiveSequence(r);
        Assert.Equal([p, r], _popups.OpenedPopupRequests);
        Assert.True(_popups.IsPopupRequested(q));
        _popups.ClosePopup(r);
        _popups.ClosePopup(p);
        Assert.Equal(
            [
                "opened P", "current P", "opened R", "current R",
                "closed R", "current P", "closed P", "opened Q", "current Q",
            ],
            _events);
        Assert.Same(p, _popups.PreviousPopupRequest);
    }

    [Fact]
    public void A_flow_that_may_add_popups_holds_back_the_others()
    {
        var flow = new PopupSequence(mayDisposeWhenEmpty: false);
        var first = new Request("1");
        flow.AddRequest(first);
        _popups.RequestSequence(flow);
        _popups.RequestSinglePopup(new Request("other"));
        _popups.ClosePopup(first);
        Assert.False(_popups.IsShowingPopup);

        var second = new Request("2");
        _popups.RequestInSequence(flow, second);
        Assert.Same(second, _popups.TopPopupRequest);
        _popups.ClosePopup(second);
        flow.SetDisposable();
        Assert.Equal("other", $"{_popups.TopPopupRequest}");
        Assert.True(flow.IsDisposed);

        _popups.RequestInSequence(flow, second);
        Assert.NotSame(second, _popups.TopPopupRequest);
        Assert.True(_popups.IsPopupRequested<Request>(request => request.Name == "2"));
    }

    [Fact]
    public void What_is_no_longer_worth_showing_is_dropped()
    {
        _popups.RequestSinglePopup(new Request("old") { IsWorthShowing = false });
        _popups.RequestSinglePopup(new Request("new"));
        Assert.Equal(["opened new", "current new"], _events);
    }

    [Fact]
    public void Listeners_may_open_and_close_popups()
    {
        var (first, second) = (new Request("first"), new Request("second"));
        _popups.PopupOpenedEvent += request =>
        {
            if (request != first)
                return;
            _popups.RequestInActiveSequence(second);
            _popups.ClosePopup(first);
        };
        _popups.RequestSinglePopup(first);
        Assert.Equal([second], _popups.OpenedPopupRequests);
    }

    [Fact]
    public void A_listener_that_fails_stops_no_later_popup()
    {
        void Fail(PopupRequest request) => throw new InvalidOperationException();
        _popups.PopupOpenedEvent += Fail;
        Assert.Throws<InvalidOperationException>(() => _popups.RequestSinglePopup(new Request("1")));
        _popups.PopupOpenedEvent -= Fail;
        _popups.RequestInActiveSequence(new Request("2"));
        Assert.Equal(2, _popups.OpenedPopupRequests.Count);
    }

    [Fact]
    public void Popups_are_closed_below_another_one()
    {
        var requests = Enumerable.Range(1, 4).Select(number => new Request($"{number}")).ToList();
        requests.ForEach(_popups.RequestInActiveSequence);
        _popups.CloseAllPopupsBelow(new Request("closed"));
        _popups.CloseAllPopupsBelow(requests[1]);
        Assert.Equal(requests[1..], _popups.OpenedPopupRequests);

        var waiting = new Request("waiting");
        _popups.RequestSinglePopup(waiting);
        _popups.RemovePopupRequest(waiting);
        _popups.CloseAllOpenPopups();
        Assert.False(_popups.IsShowingPopup);

        _popups.RequestSinglePopup(requests[0]);
        _popups.RequestSinglePopup(waiting);
        _events.Clear();
        _popups.OnViewDestroyed();
        Assert.False(_popups.IsPopupRequested(requests[0]));
        Assert.Empty(_events);

        // What waits opens in the next scene.
        _popups.OpenPendingPopups();
        Assert.Same(waiting, Assert.Single(_popups.OpenedPopupRequests));
    }

    [Fact]
    public void A_feast_that_waits_while_the_language_changes_holds_up_nobody_in_the_next_scene()
    {
        var waiting = new Request("waiting");
        _popups.RequestSinglePopup(new Request("settings"));
        _popups.RequestInSequence(new PopupSequence(mayDisposeWhenEmpty: false), new Request("feast"));
        _popups.RequestSinglePopup(waiting);
        _popups.OnViewDestroyed();
        _popups.OpenPendingPopups();
        Assert.Same(waiting, Assert.Single(_popups.OpenedPopupRequests));
    }

    [Fact]
    public void Whatever_a_popup_stands_for_ends_once_however_it_goes()
    {
        List<Request> requests = [.. Enumerable.Range(1, 6).Select(number => new Request($"{number}") { IsWorthShowing = number != 3 })];
        requests.ForEach(_popups.RequestSinglePopup);
        _popups.ClosePopup(requests[0]);
        _popups.ClosePopup(requests[0]);
        _popups.RemovePopupRequest(requests[4]);
        _popups.ClosePopup(requests[1]);
        _popups.CloseAllPopups();
        Assert.All(requests, request => Assert.Equal(1, request.Ends));

        // The save knows what was open when the game ended.
        var last = new Request("last");
        _popups.RequestSinglePopup(last);
        _popups.OnViewDestroyed();
        Assert.Equal(0, last.Ends);
    }

    [Fact]
    public void A_popup_hides_the_buttons_but_not_the_bars()
    {
        var hidden = new Request("").HiddenHudRegion.HUDRegionFlags;
        Assert.True(hidden.Contains(HUDRegionFlags.Bottom | HUDRegionFlags.LiveOpsEventButtons | HUDRegionType.SettingsButton));
        var bars = new HUDRegionFlags(HUDRegionType.Level, HUDRegionType.CurrencyBars, HUDRegionType.PopulationBars);
        Assert.Equal(HUDRegionFlags.None, hidden & bars);
        Assert.False(hidden.Contains(HUDRegionFlags.None));
    }

    private sealed class Request(string name) : PopupRequest
    {
        public string Name => name;

        public bool IsWorthShowing { get; init; } = true;

        public int Ends { get; private set; }

        public override bool IsValid => IsWorthShowing;

        public override void End() => Ends++;

        public override string ToString() => name;
    }
}
