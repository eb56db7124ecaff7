using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.LiveOps;

/// <summary>A house with twenty-four doors, seen at night. Whoever opens one gets at once what is behind it.</summary>
public sealed class AdventCalendarEventPopup : Popup<AdventCalendarEventPopupRequest>, IPopupTemplate
{
    private const float Width = 1372, Height = 3 * 264;

    private Core.Game _game = null!;
    private NativeSharingButton? _sharing;

    public required DoorWall Wall { get; init; }

    public required QVBText TitleText { get; init; }

    public required QVBText FactText { get; init; }

    public required QVBText JokeText { get; init; }

    public override string AnalyticsScreenName => "popup_advent_calendar_event";

    public static Popup Create()
    {
        var (fact, joke) = (Strong().Middle().Wrapped(), Body().Quiet().Middle().Wrapped());
        var (banner, info, close) = (Banner("event_doors_title"), Tool("info", size: 64), Close());
        var house = New("House").Add(new DoorWall()).Wide(Width).High(Height);
        var stage = EventParts.Plane("Night")
            .Over(EventParts.Snow(3600, 170), 0.5f, 1)
            .Over(house.With(banner.With(info, 1, 0.5f, 76), 0.5f, 0, 0, -72), 1, 1, -34, -58)
            .Over(EventParts.Snow(3400, 80), 0.5f, 1);
        var front = EventParts.Plane("Front")
            .Over(Person("suvi-laugh", 740), 0, 1, EventParts.SuviAside, 0)
            .Over(EventParts.Says(fact, joke), 0, 0, 36, 172);
        var sky = Feast(Tone.Purple, 0.64f, 0.5f, hasConfetti: false)
            .With(EventParts.Snowfall(), 0.5f, 0, 0, -40)
            .Lay(EventParts.Scene(stage, isCentred: true), default)
            .Lay(EventParts.Scene(front), default)
            .Over(close, 1, 0, -24, 24);
        var popup = new AdventCalendarEventPopup
        {
            Wall = house,
            TitleText = banner.Object.GetInChildren<QVBText>().First(),
            FactText = fact,
            JokeText = joke,
        };
        house.KnockedEvent += popup.OnKnocked;
        house.KnockedTooSoonEvent += popup.OnKnockedTooSoon;
        info.Clicked += popup.OnInfoClicked;
        close.Clicked += popup.OnCloseClicked;
        return popup.In(sky, house);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _game = stage.Game;
        _sharing = NativeSharingButton.AddTo(this, stage, NativeSharingButtonType.AdventCalendarReward, isBesideClose: true);
    }

    protected override void OnPopupOpen(AdventCalendarEventPopupRequest request)
    {
        var calendar = request.AdventCalendarEvent;
        calendar.TrackEventPopupShown();
        TitleText.LocalizedString = calendar.Title;
        calendar.CanClaimRewardChangedEvent += OnCanClaimRewardChanged;
        UpdateContent(opened: null);
    }

    protected override void OnPopupClosed()
    {
        Request?.AdventCalendarEvent.CanClaimRewardChangedEvent -= OnCanClaimRewardChanged;
        base.OnPopupClosed();
    }

    private void UpdateContent(int? opened)
    {
        var calendar = Request!.AdventCalendarEvent;
        Wall.Show(calendar, opened);
        _sharing?.Object.IsActive = opened != null;
        var won = opened is { } door ? calendar.TryGetReward(door)?.Reward.Buildings.First() : null;
        var (fact, joke) = (won, calendar) switch
        {
            ({ } building, _) when building.BuildingProperties == calendar.HelpPopupBuilding => (
                Localization.Format(Localization.Key("doors_stuck"), Localization.Integer(opened!.Value + 1)), "doors_stuck_joke"),
            ({ } building, _) => (Localization.Format(Localization.Key("building_waits"), building.BuildingProperties.LocalizedName), "doors_building_joke"),
            (_, { AreAllDoorsOpen: true }) => (Localization.Key("doors_all_open"), "doors_all_open_joke"),
            (_, { HaveAllRewardsBeenClaimed: true }) => (Localization.Key("doors_over"), "doors_over_joke"),
            (_, { CanClaimReward: true }) => (
                calendar.Assets!.ChooseGift, calendar.CurrentEventDay == calendar.TotalEventDays ? "doors_last_joke" : "doors_joke"),
            _ => (Localization.Key("doors_tomorrow"), "doors_tomorrow_joke"),
        };
        (FactText.LocalizedString, JokeText.LocalizedString) = (fact, Localization.Key(joke));
    }

    private void OnKnocked(int door)
    {
        if (Request?.AdventCalendarEvent is not { } calendar
            || calendar.GetRandomReward() is not { } reward
            || !calendar.TryClaimReward(door, reward))
            return;
        AudioManager.PlayClip(Clip.QuestComplete);
        UpdateContent(door);
        _game.RewardDistributor.AddPendingReward(
            reward.Reward, BuildingObtainSource.AdventCalendarEvent, CurrenciesEarnedReason.AdventCalendarEvent, earnSource: reward);
    }

    private void OnKnockedTooSoon() => (FactText.LocalizedString, JokeText.LocalizedString) = (
        Localization.Key("doors_one_a_day"),
        Localization.Key(Request?.AdventCalendarEvent.HaveAllRewardsBeenClaimed == true ? "doors_over_joke" : "doors_tomorrow_joke"));

    private void OnInfoClicked()
    {
        if (Request != null)
            _game.PopupManager.RequestInActiveSequence(new AdventCalendarEventHelpPopupRequest(
                BaseEventHelpPopupRequest.ContentType.Tutorial, Request.AdventCalendarEvent, closeCallback: null));
    }

    // A new day may begin while the player looks at the doors.
    private void OnCanClaimRewardChanged(bool canClaim)
    {
        if (canClaim)
            UpdateContent(opened: null);
    }
}
