using Harborside.Game.Backend;
using Harborside.Game.Economy;
using Harborside.Game.EventIsland;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Quests;
using Harborside.Game.Social;
using Harborside.Game.Tests.LiveOps;
using Harborside.Game.Tutorial;
using Harborside.Simulator;

namespace Harborside.Game.Tests.Popups;

/// <summary>Requests for the popups that need the server inside the game, most of them for the pack of an event.</summary>
internal static class ServerPopupExamples
{
    public static readonly IReadOnlyDictionary<string, Func<PopupStage, PopupRequest>> All = new Dictionary<string, Func<PopupStage, PopupRequest>>
    {
        ["link-device"] = Of(stage =>
        {
            stage.SignIn();
            return new LinkDevicePopupRequest();
        }),
        ["register"] = Of(_ => new TavrinRegisterPopupRequest()),
        ["friends-signed-in"] = Of(stage =>
        {
            stage.SignIn();
            return new SocialPopupRequest(SocialPopupTab.Friends);
        }),
        ["rankings"] = Of(stage =>
        {
            stage.SignIn();
            return new SocialPopupRequest(SocialPopupTab.Rankings);
        }),
        ["friend-suggestions"] = Of(stage =>
        {
            stage.SignIn();
            return new FriendSuggestionPopupRequest();
        }),
        ["add-friend"] = Of(stage =>
        {
            stage.SignIn();
            return new AddFriendPopupRequest();
        }),
        ["event-start"] = Of(stage => Announce<BasicAnnouncementPopupRequest>(stage, "UpgradeSaleEvent", new(2027, 3, 25), LiveOpsEventType.Upgrade)),
        ["event-buildings"] = Of(stage =>
            Announce<BuildingSaleEventAnnouncementPopupRequest>(stage, "BuildingSaleEvent", new(2027, 2, 12), LiveOpsEventType.Building)),
        ["event-land"] = Of(stage =>
            Announce<ExpansionSaleEventAnnouncementPopupRequest>(stage, "ExpansionSaleEvent", new(2027, 2, 19), LiveOpsEventType.Expansion)),
        ["event-product"] = Of(stage =>
            Announce<IAPSaleEventAnnouncementPopupRequest>(stage, "SingleIAPSaleEvent", new(2027, 5, 20), LiveOpsEventType.SingleIAP)),
        ["event-exchange"] = Of(stage =>
        {
            stage.Game.Balance.EarnCurrencies(Currency.GoldKeyCurrency(40), CurrenciesEarnedReason.UnitTest);
            return Announce<CurrencyExchangeAnnouncementPopupRequest>(
                stage, "CurrencyExchangeEvent", new(2027, 11, 5), LiveOpsEventType.CurrencyExchange);
        }),
        ["event-end"] = Of(stage => new EndOfEventPopupRequest(StartPresents(stage).LiveOpsEvent, closeCallback: null)),
        ["parcels"] = Of(stage => Take<PresentsEventPopupRequest>(stage, StartPresents(stage).OpenEventPopup)),
        ["parcels-help"] = Of(stage => new PresentsEventHelpPopupRequest(
            BaseEventHelpPopupRequest.ContentType.Tutorial, StartPresents(stage).LiveOpsEvent, closeCallback: null)),
        ["parcels-announcement"] = Of(stage => new PresentsEventAnnouncementPopupRequest(
            Announce<BasicAnnouncementPopupRequest>(stage, "UpgradeSaleEvent", new(2027, 3, 25), LiveOpsEventType.Upgrade).LoadedAsset,
            closeCallback: null)),
        ["calendar"] = Of(stage => Take<AdventCalendarEventPopupRequest>(stage, StartCalendar(stage).OpenEventPopup)),
        ["calendar-help"] = Of(stage => new AdventCalendarEventHelpPopupRequest(
            BaseEventHelpPopupRequest.ContentType.Tutorial, StartCalendar(stage), closeCallback: null)),
        ["calendar-door"] = Of(stage =>
        {
            var calendar = StartCalendar(stage);
            return new AdventCalendarEventClaimRewardPopupRequest(calendar, calendar.GetRandomReward()!, itemIndex: 0, () => { });
        }),
        ["laps"] = Of(stage => Take<WeeklyChallengesEventPopupRequest>(stage, StartChallenges(stage).OpenEventPopup)),
        ["laps-help"] = Of(stage => new WeeklyChallengesEventHelpPopupRequest(
            BaseEventHelpPopupRequest.ContentType.Tutorial, StartChallenges(stage).LiveOpsEvent, closeCallback: null)),
        ["event-island-help"] = Of(stage => new EventIslandEventHelpPopupRequest(
            BaseEventHelpPopupRequest.ContentType.Announcement, StartIsland(stage), closeCallback: null)),
        ["event-island-warehouse"] = Of(stage =>
        {
            var islandEvent = StartIsland(stage);
            islandEvent.OpenEventIsland();
            return new EventIslandBuildingWarehousePopupRequest(islandEvent.BuildingWarehouseManager!);
        }),
    };

    private static Func<PopupStage, PopupRequest> Of<T>(Func<PopupStage, T> create)
        where T : PopupRequest => PopupExamples.Of(create);

    /// <summary>Starts an event of the calendar, and returns the request with which it announces itself.</summary>
    private static T Announce<T>(PopupStage stage, string eventType, DateTime day, LiveOpsEventType type)
        where T : PopupRequest
    {
        EventStarter.Start(stage.Game, eventType, day);
        var query = stage.Game.LiveOpsEventQueryManager.GetQuery(type);
        stage.Await(() => query.RunningEvent?.StartAssetRequest?.HasLoadedAsset == true);
        return Take<T>(stage, () => query.RunningEvent!.TryShowStartAnnouncementPopup());
    }

    /// <summary>The request that an event sends when it is opened.</summary>
    private static T Take<T>(PopupStage stage, Action open)
        where T : PopupRequest
    {
        stage.Popups.CloseAllPopups(instant: true);
        open();
        var request = Assert.IsType<T>(stage.Popups.TopPopupRequest);

        // Its tutorial would hide the character of the event.
        stage.Game.TutorialManager.QuitTutorial();
        stage.Popups.ClosePopup(request, instant: true);
        return request;
    }

    private static AdventCalendarEvent StartCalendar(PopupStage stage)
    {
        var calendar = EventStarter.StartCalendar(stage);
        stage.Popups.CloseAllPopups(instant: true);
        return calendar;
    }

    private static PresentsEvent StartPresents(PopupStage stage)
    {
        var presents = EventStarter.StartPresents(stage);
        stage.Game.Balance.EarnCurrencies(
            new Currencies([Currency.TicketCurrency(105), Currency.PresentCurrency(12)]), CurrenciesEarnedReason.UnitTest);
        stage.Popups.CloseAllPopups(instant: true);
        return presents;
    }

    private static WeeklyChallengesEvent StartChallenges(PopupStage stage)
    {
        EventStarter.Start(stage.Game, "WeeklyChallengesEvent", new DateTime(2027, 3, 25));
        var manager = stage.Game.WeeklyChallengesEventManager;
        EventStarter.Await(stage, manager);
        stage.Popups.CloseAllPopups(instant: true);
        return manager.CurrentEvent!;
    }

    private static EventIslandEvent StartIsland(PopupStage stage)
    {
        EventIslandSimulation.Announce(stage.Game);
        var manager = stage.Game.EventIslandEventManager;
        EventStarter.Await(stage, manager);
        stage.Popups.CloseAllPopups(instant: true);
        return manager.CurrentEvent!;
    }
}
