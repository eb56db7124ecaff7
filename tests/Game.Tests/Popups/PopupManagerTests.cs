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
    public void Next_sequence_opens_when_all_popups_of_the_active_one_are_closed()
    {
        var p = new Request("P");
        var q = new Request("Q");
        var r = new Request("R");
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
    public void Unfinished_sequence_blocks_others_even_while_it_is_empty()
    {
        var sequence = new PopupSequence(mayDisposeWhenEmpty: false);
        var first = new Request("1");
        sequence.AddRequest(first);
        _popups.RequestSequence(sequence);
        _popups.RequestSinglePopup(new Request("other"));
        _popups.ClosePopup(first);
        Assert.False(_popups.IsShowingPopup);

        var second = new Request("2");
        _popups.RequestInSequence(sequence, second);
        Assert.Same(second, _popups.TopPopupRequest);
        _popups.ClosePopup(second);
        sequence.SetDisposable();
        Assert.Equal("other", $"{_popups.TopPopupRequest}");
        Assert.True(sequence.IsDisposed);

        _popups.RequestInSequence(sequence, second);
        Assert.NotSame(second, _popups.TopPopupRequest);
        Assert.True(_popups.IsPopupRequested<Request>(request => request.Name == "2"));
    }

    [Fact]
    public void Request_that_is_no_longer_valid_is_dropped()
    {
        _popups.RequestSinglePopup(new Request("old") { IsStillValid = false });
        _popups.RequestSinglePopup(new Request("new"));
        Assert.Equal(["opened new", "current new"], _events);
    }

    [Fact]
    public void Popup_that_has_become_outdated_closes_together_with_the_one_above_it()
    {
        var shop = new Request("shop");
        var offer = new Request("offer");
        var question = new Request("question");
        foreach (var request in new[] { shop, offer, question })
            _popups.RequestInActiveSequence(request);
        _events.Clear();
        offer.IsStillValid = false;
        _popups.ClosePopup(question);
        Assert.Equal(["closed question", "closed offer", "current shop"], _events);
        Assert.Equal(1, offer.Ends);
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
    public void Popups_can_be_opened_after_a_listener_has_thrown()
    {
        void Fail(PopupRequest request) => throw new InvalidOperationException();
        _popups.PopupOpenedEvent += Fail;
        Assert.Throws<InvalidOperationException>(() => _popups.RequestSinglePopup(new Request("1")));
        _popups.PopupOpenedEvent -= Fail;
        _popups.RequestInActiveSequence(new Request("2"));
        Assert.Equal(2, _popups.OpenedPopupRequests.Count);
    }

    [Fact]
    public void Popups_below_or_above_another_one_can_be_closed_and_waiting_ones_open_in_the_next_scene()
    {
        var requests = Enumerable.Range(1, 4).Select(number => new Request($"{number}")).ToList();
        requests.ForEach(_popups.RequestInActiveSequence);
        _popups.CloseAllPopupsBelow(new Request("closed"));
        _popups.CloseAllPopupsBelow(requests[1]);
        Assert.Equal(requests[1..], _popups.OpenedPopupRequests);
        _popups.CloseAllPopupsOnTopOf(requests[2]);
        Assert.Equal(requests[1..3], _popups.OpenedPopupRequests);

        var waiting = new Request("waiting");
        _popups.RequestSinglePopup(waiting);
        _popups.RequestSinglePopup(waiting);
        _popups.RemovePopupRequest(waiting);
        _popups.CloseAllOpenPopups();
        Assert.False(_popups.IsShowingPopup);

        // A popup can be removed while the one before it in its sequence opens.
        Action<PopupRequest> remove = _ => _popups.RemovePopupRequest(waiting);
        var sequence = new PopupSequence();
        sequence.AddRequest(requests[0]);
        sequence.AddRequest(waiting);
        _popups.PopupOpenedEvent += remove;
        _popups.RequestSequence(sequence);
        _popups.PopupOpenedEvent -= remove;
        Assert.Equal(requests[..1], _popups.OpenedPopupRequests);
        _popups.CloseAllPopups();

        _popups.RequestSinglePopup(requests[0]);
        _popups.RequestSinglePopup(waiting);
        _events.Clear();
        _popups.OnViewDestroyed();
        Assert.False(_popups.IsPopupRequested(requests[0]));
        Assert.Empty(_events);

        _popups.OpenPendingPopups();
        Assert.Same(waiting, Assert.Single(_popups.OpenedPopupRequests));
    }

    [Fact]
    public void Unfinished_sequence_is_dropped_when_the_scene_ends()
    {
        var waiting = new Request("waiting");
        _popups.RequestSinglePopup(new Request("settings"));
        _popups.RequestInSequence(new PopupSequence(mayDisposeWhenEmpty: false), new Request("level up"));
        _popups.RequestSinglePopup(waiting);
        _popups.OnViewDestroyed();
        _popups.OpenPendingPopups();
        Assert.Same(waiting, Assert.Single(_popups.OpenedPopupRequests));
    }

    [Fact]
    public void End_is_called_once_however_a_popup_closes()
    {
        List<Request> requests = [.. Enumerable.Range(1, 6).Select(number => new Request($"{number}") { IsStillValid = number != 3 })];
        requests.ForEach(_popups.RequestSinglePopup);
        _popups.ClosePopup(requests[0]);
        _popups.ClosePopup(requests[0]);
        _popups.RemovePopupRequest(requests[4]);
        _popups.ClosePopup(requests[1]);
        _popups.CloseAllPopups();
        Assert.All(requests, request => Assert.Equal(1, request.Ends));

        // End isn't called when the scene ends: uncollected rewards are in the save, and shown again.
        var last = new Request("last");
        _popups.RequestSinglePopup(last);
        _popups.OnViewDestroyed();
        Assert.Equal(0, last.Ends);
    }

    [Fact]
    public void Popups_hide_the_buttons_of_the_HUD_but_not_its_bars()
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

        public bool IsStillValid { get; set; } = true;

        public int Ends { get; private set; }

        public override bool IsValid => IsStillValid;

        public override void End() => Ends++;

        public override string ToString() => name;
    }
}
