using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Shows the doors of the advent calendar. A click on a closed door opens <see cref="AdventCalendarEventClaimRewardPopup"/>.
/// </summary>
public sealed class AdventCalendarEventPopup : Popup<AdventCalendarEventPopupRequest>
{
    private const float Width = 1372, Height = 3 * 264;

    private readonly Game _game;
    private readonly CalendarDoorsView _wall = New("House").Add(new CalendarDoorsView()).Wide(Width).High(Height);
    private readonly QVBText _title, _fact = Strong().Middle().Wrapped(), _joke = Body().Quiet().Middle().Wrapped();
    private readonly DateTimeTimerView _timer = Countdown(), _untilNextDay = Countdown();
    private readonly NativeSharingButton? _sharing;

    public AdventCalendarEventPopup(GameStage stage)
    {
        _game = stage.Game;
        var banner = Banner("event_doors_title");
        var info = IconButton("info", size: 64);
        var close = Close();
        _title = banner.Object.GetInChildren<QVBText>().First();
        var night = EventScreenParts.Plane("Night")
            .Over(EventScreenParts.Snow(3600, 170), 0.5f, 1)
            .Over(_wall.With(banner.With(info, 0, 0.5f, -76).With(_timer, 0.5f, 1, 0, 14), 0.5f, 0, 0, -72), 1, 1, -34, -58)
            .Over(EventScreenParts.Snow(3400, 64), 0.5f, 1);
        var front = EventScreenParts.Plane("Front")
            .Over(Person("suvi-laugh", 740), 0, 1, EventScreenParts.SuviAside, 0)
            .Over(EventScreenParts.Says(_fact, _joke, _untilNextDay), 0, 1, 36, -EventScreenParts.SuviBalloonBottom);
        var sky = Celebration(Tone.Purple, 0.64f, 0.5f, hasConfetti: false)
            .With(EventScreenParts.Snowfall(), 0.5f, 0, 0, -40)
            .Lay(EventScreenParts.Scene(night, isCentred: true), default)
            .Lay(EventScreenParts.Scene(front), default)
            .Over(close, 1, 0, -24, 24);
        _wall.DoorClickedEvent += OnDoorClicked;
        _wall.ClickedTooSoonEvent += OnClickedTooSoon;
        info.Clicked += OnInfoClicked;
        close.Clicked += OnCloseClicked;
        this.In(sky, _wall);
        _sharing = NativeSharingButton.AddTo(this, stage, NativeSharingButtonType.AdventCalendarReward, isBesideClose: true);
    }

    public override string AnalyticsScreenName => "popup_advent_calendar_event";

    protected override void OnPopupOpen(AdventCalendarEventPopupRequest request)
    {
        var calendar = request.AdventCalendarEvent;
        calendar.TrackEventPopupShown();
        _title.LocalizedString = calendar.Title;
        _title.ApplyStyle(calendar.Assets!.PopupHeaderTextStyleType);
        _fact.ApplyStyle(calendar.Assets.PopupFooterTextStyleType);
        Listen<Action<bool>>(
            OnCanClaimRewardChanged, on => calendar.CanClaimRewardChangedEvent += on, on => calendar.CanClaimRewardChangedEvent -= on);
        Listen<Action<GameplayEventState>>(OnStateChanged, on => calendar.StateChangedEvent += on, on => calendar.StateChangedEvent -= on);
        _timer.StartTimer(calendar.EndTime);
        UpdateContent(opened: null);
    }

    protected override void OnPopupClosed()
    {
        _timer.StopTimer();
        _untilNextDay.StopTimer();
        base.OnPopupClosed();
    }

    private void UpdateContent(int? opened)
    {
        var calendar = Request!.AdventCalendarEvent;
        _wall.Show(calendar, opened);
        _timer.Object.IsActive = !calendar.HaveAllRewardsBeenClaimed;
        _sharing?.Object.IsActive = opened != null;
        var wonBuilding = opened is { } door ? calendar.HasIndexBeenClaimed(door)?.Reward.Buildings.First() : null;
        (_fact.LocalizedString, _joke.LocalizedString) = (wonBuilding, calendar) switch
        {
            ({ } building, _) => (
                Localization.Format(Localization.Key("building_waits"), building.BuildingProperties.LocalizedName),
                Localization.Key("doors_building_joke")),
            (_, { AreAllDoorsOpen: true }) => (Localization.Key("doors_all_open"), Localization.Key("doors_all_open_joke")),
            (_, { HaveAllRewardsBeenClaimed: true }) => (Localization.Key("doors_over"), Localization.Key("doors_over_joke")),
            (_, { CanClaimReward: true }) => (calendar.Assets!.ChooseGift, calendar.Assets.Body),
            _ => (calendar.Assets!.NextGift, calendar.Assets.Body),
        };
        _untilNextDay.Object.IsActive = _fact.LocalizedString == calendar.Assets!.NextGift;
        _untilNextDay.StartTimer(calendar.TimeTillNextDay ?? calendar.EndTime);
    }

    private void OnDoorClicked(int door)
    {
        if (Request?.AdventCalendarEvent is { } calendar && calendar.GetRandomReward() is { } reward
            && !_game.PopupManager.IsPopupRequested<AdventCalendarEventClaimRewardPopupRequest>())
            _game.PopupManager.RequestInActiveSequence(
                new AdventCalendarEventClaimRewardPopupRequest(calendar, reward, door, () => OnClaimed(door)));
    }

    private void OnClaimed(int door)
    {
        if (Request != null)
            UpdateContent(door);
    }

    private void OnClickedTooSoon() => (_fact.LocalizedString, _joke.LocalizedString) = (
        Localization.Key("doors_one_a_day"),
        Localization.Key(Request?.AdventCalendarEvent.HaveAllRewardsBeenClaimed == true ? "doors_over_joke" : "doors_tomorrow_joke"));

    private void OnInfoClicked()
    {
        if (Request != null)
            _game.PopupManager.RequestInActiveSequence(new AdventCalendarEventHelpPopupRequest(
                BaseEventHelpPopupRequest.ContentType.Tutorial, Request.AdventCalendarEvent, closeCallback: null));
    }

    private void OnStateChanged(GameplayEventState state)
    {
        if (state is GameplayEventState.Expired or GameplayEventState.Ended)
            ClosePopup();
    }

    // A new day may begin while this popup is open.
    private void OnCanClaimRewardChanged(bool canClaim)
    {
        if (canClaim)
            UpdateContent(opened: null);
    }
}
