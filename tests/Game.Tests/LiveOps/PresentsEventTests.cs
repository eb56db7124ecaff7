using System.Text.Json.Nodes;
using Harborside.Game.Backend;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.Tests.Popups;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.LiveOps;

public sealed class PresentsEventTests
{
    [Fact]
    public void Rewards_are_collected_one_after_the_other()
    {
        using var stage = new PopupStage(hasServer: true);
        var current = EventStarter.StartPresents(stage);
        stage.Game.Balance.EarnCurrencies(Currency.TicketCurrency(60), CurrenciesEarnedReason.UnitTest);
        foreach (var milestone in current.Milestones.Take(2))
        {
            stage.Popups.CloseAllPopups(instant: true);
            current.OpenEventPopup();
            stage.Window.Frames(60);
            Assert.Equal(milestone.Milestone, current.LastShownProgress);
            var buttonText = Localization.Key("parcels_unwrap").Translate();
            stage.Window.Press(stage.View.TopPopup!.Object.GetInChildren<QVBText>().Single(text => text.IsLive && text.Text == buttonText));
            Assert.True(milestone.IsCollected);
        }
    }

    [Fact]
    public void Missed_reward_can_be_bought_for_gold_after_the_end_of_the_event()
    {
        using var stage = new PopupStage(hasServer: true);
        var current = EventStarter.StartPresents(stage, days: 1);
        var (game, manager) = (stage.Game, stage.Game.PresentsEventManager);
        Assert.Contains(game.CurrencyConversionManager.AvailableConversions, conversion => conversion.ToCurrency.ToCurrencyType() is CurrencyType.Ticket);

        game.Balance.EarnCurrencies(Currency.TicketCurrency(60), CurrenciesEarnedReason.UnitTest);
        Assert.Equal([20L, 50], current.Milestones.Where(milestone => milestone.CanCollect).Select(milestone => milestone.Milestone));
        Assert.True(current.CanCollectMilestone);
        current.Collect(current.Milestones[0]);
        Assert.Null(current.LastChanceMilestone);

        // One reward is still uncollected, and the next one costs half a gold for each of the 30 missing tickets.
        stage.Window.Frames(3, seconds: 86400);
        Assert.Equal((90L, Currency.GoldCurrency(15)), (current.LastChanceMilestone!.Milestone, current.LastChanceRewardPrice));
        stage.Popups.CloseAllOpenPopups(instant: true);

        // The next events of the calendar have begun, and their announcements and tutorials may come first.
        for (var turn = 0; turn < 10 && !stage.Popups.IsPopupRequested<PresentsEventPopupRequest>(); turn++)
        {
            stage.Popups.CloseAllOpenPopups(instant: true);
            if (game.TutorialManager.HasActiveTutorial)
                game.TutorialManager.QuitTutorial();
            stage.Window.Frames(1, seconds: 600);
        }
        Assert.True(stage.Popups.IsPopupRequested<PresentsEventPopupRequest>());
        Assert.DoesNotContain(game.CurrencyConversionManager.AvailableConversions, conversion => conversion.ToCurrency.ToCurrencyType() is CurrencyType.Ticket);

        // The popup can't be closed while a reward is uncollected.
        Assert.False(Assert.IsType<PresentsEventPopup>(stage.View.TopPopup).CanPressCloseButton);
        current.IgnoreLastChanceReward();
        Assert.Same(current, manager.CurrentEvent);

        game.Balance.EarnCurrencies(Currency.GoldCurrency(15), CurrenciesEarnedReason.UnitTest);
        current.CollectLastChanceReward();
        Assert.Equal([20L, 50, 90], current.Milestones.Where(milestone => milestone.IsCollected).Select(milestone => milestone.Milestone));
        Assert.Equal((null, 0), (manager.CurrentEvent, game.Balance.GetValue(CurrencyType.Ticket)));
    }

    [Theory]
    [InlineData(1920, 1080, "English")]
    [InlineData(1024, 768, "Arabic")]
    public void Number_of_presents_is_shown_in_the_HUD_as_long_as_the_button_of_the_event(int width, int height, string language)
    {
        using var stage = new PopupStage(width, height, language, hasServer: true);
        stage.Game.Balance.EarnCurrencies(
            Currencies.Parse("Cash,1234567,Gold,12345,SilverKey,123,GoldKey,45,Token,12,Shovel,17,FriendPoint,99"), CurrenciesEarnedReason.UnitTest);
        var (bar, button) = (stage.FindHUDPart<HUDPresentsEventCurrencyBar>(), stage.FindHUDPart<HUDPresentsEventButton>());
        stage.Window.Frames(60);
        Assert.Equal((false, false), (bar.IsLive, button.IsLive));
        var current = EventStarter.StartPresents(stage);
        stage.Popups.CloseAllPopups(instant: true);
        stage.Game.Balance.EarnCurrencies(Currency.PresentCurrency(123), CurrenciesEarnedReason.UnitTest);
        stage.Window.Frames(200);
        stage.Window.Show($"hud-presents-{width}");
        Assert.Equal((true, true, "123"), (bar.IsLive, button.IsLive, bar.Bar.CurrencyLabel.Text));

        stage.Game.Balance.EarnCurrencies(Currency.TicketCurrency(10_000), CurrenciesEarnedReason.UnitTest);
        current.Milestones.ToList().ForEach(current.Collect);
        stage.Popups.CloseAllPopups(instant: true);
        stage.Window.Frames(200);
        Assert.Equal((false, false), (bar.IsLive, button.IsLive));
    }

    [Fact]
    public void Contents_of_a_chest_show_the_guaranteed_presents_while_the_event_runs()
    {
        using var stage = new PopupStage(hasServer: true);
        var chest = stage.Game.TreasureChestManager.GetTreasureChest(TreasureChestType.Gold)!;
        Assert.False(ShowsPresents());
        EventStarter.StartPresents(stage);
        Assert.True(ShowsPresents());

        bool ShowsPresents()
        {
            stage.Popups.CloseAllPopups(instant: true);
            stage.Popups.RequestSinglePopup(new TreasureChestContentsPopupRequest(chest));
            stage.Window.Show("chest-contents-event");
            return stage.View.TopPopup!.Object.GetInChildren<QVBText>().Any(text => text.IsLive && text.Text == "+20");
        }
    }

    [Fact]
    public void All_milestones_can_be_viewed_before_they_are_reached()
    {
        using var stage = new PopupStage(hasServer: true);
        var current = EventStarter.StartPresents(stage);
        stage.Popups.CloseAllPopups(instant: true);
        current.OpenEventPopup();
        stage.Window.Frames(60);
        var track = stage.View.TopPopup!.Object.GetInChildren<PresentsTrackView>().Single();
        Assert.Equal([true, false], Find(20, 700));
        stage.Window.Press(track.Object.GetInChildren<QVBButton>().Single(button => button.Texts.Count == 0 && button.Object.Rect.Rect.Width > 70));
        stage.Window.Show("parcels-later");
        Assert.Equal([false, true], Find(20, 700));

        IEnumerable<bool> Find(params long[] steps) =>
            steps.Select(step => track.Object.GetInChildren<QVBText>().Any(text => text.Text.EndsWith($"{step}", StringComparison.Ordinal)));
    }

    [Fact]
    public void Event_is_explained_once_when_it_begins()
    {
        using var stage = new PopupStage(hasServer: true);
        var schedule = EventStarter.StartPresents(stage).LiveOpsEvent;
        stage.Await(() => stage.View.TopPopup is PresentsEventHelpPopup { IsOpened: true });

        // The server can move the end while the popup is closing.
        stage.Popups.CloseAllPopups();
        schedule.UpdateEndTime(schedule.EndDateTime.AddDays(1));
        stage.Window.Frames(1, seconds: 600);
        Assert.False(stage.Popups.IsPopupRequested<BaseEventHelpPopupRequest>());
    }

    [Fact]
    public void Event_whose_asset_pack_never_arrives_pays_its_rewards_and_ends()
    {
        using var time = new TestTime();
        var model = new Model();
        TestTutorials.SkipBeginning(model.StartGame());
        EventStarter.StartPresents(model.Game!, days: 1);
        Assert.Equal(GameplayEventState.LoadingAssets, model.Game!.PresentsEventManager.CurrentState);
        model.Game!.Balance.EarnCurrencies(Currency.TicketCurrency(60), CurrenciesEarnedReason.UnitTest);
        var (keys, tokens) = (model.Game.Balance.GetValue(CurrencyType.SilverKey), model.Game.Balance.GetValue(CurrencyType.Token));
        model.StorageController.Save();

        time.Restart(TimeSpan.FromDays(9));
        var game = new Model().StartGame();
        Assert.Null(game.PresentsEventManager.CurrentEvent);
        Assert.Equal((keys + 12, tokens + 3), (game.Balance.GetValue(CurrencyType.SilverKey), game.Balance.GetValue(CurrencyType.Token)));
    }

    [Fact]
    public void Two_milestones_may_need_the_same_number_of_tickets()
    {
        using var stage = OpenEventPopup(record => record["properties"] = new JsonArray(
            [.. record["properties"]!.AsArray().Select(line => (JsonNode)$"{line}".Replace("milestone = 50", "milestone = 20", StringComparison.Ordinal))]));
        var current = stage.Game.PresentsEventManager.CurrentEvent!;
        Assert.Equal([20L, 20, 90], current.Milestones.Take(3).Select(milestone => milestone.Milestone));
        Assert.IsType<PresentsEventPopup>(stage.View.TopPopup);
        stage.Window.Show("parcels-alike");
        stage.Game.Balance.EarnCurrencies(Currency.TicketCurrency(19), CurrenciesEarnedReason.UnitTest);
        Assert.Equal([true, true, false], current.Milestones.Take(3).Select(milestone => milestone.CanCollect));
    }

    [Fact]
    public void Character_of_the_event_is_hidden_while_the_same_one_speaks_in_the_tutorial()
    {
        using var stage = OpenEventPopup();
        var popup = Assert.IsType<PresentsEventPopup>(stage.View.TopPopup);
        Assert.Equal((true, false), (stage.Game.TutorialIntermediary.HasActiveTutorial, popup.Speaker.Object.IsActive));
        stage.Game.TutorialManager.QuitTutorial();
        stage.Window.Frames(2);
        Assert.True(popup.Speaker.Object.IsActive);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Tutorial_about_tickets_stays_active_when_the_popup_of_the_building_closes(bool isConverting)
    {
        using var time = new TestTime();
        ServerAddresses.Current.UseEmbeddedServer();
        var game = new Model().StartGame();
        TestTutorials.SkipBeginning(game);
        var shop = (CommercialBuilding)game.Place("piggyBank");
        game.ConnectToRoad(shop);
        EventStarter.StartPresents(game);
        time.Await(() => game.PresentsEventManager.CurrentState is GameplayEventState.Enabled);
        game.Balance.EarnCurrencies(Currency.PresentCurrency(100), CurrenciesEarnedReason.UnitTest);
        game.PopupManager.CloseAllPopups();
        var tutorials = game.TutorialManager;
        tutorials.QuitTutorial();
        var tutorial = tutorials.All.OfType<PresentsEventConversionTutorial>().Single();
        tutorials.Start(tutorial);

        var popup = new UpgradeBuildingPopupRequest(shop);
        game.PopupManager.RequestSinglePopup(popup);
        tutorial.TextDismissed();
        if (isConverting)
            shop.StartCurrencyConversion(game.CurrencyConversionManager.AvailableConversions[0]);
        game.PopupManager.ClosePopup(popup);
        Assert.Same(tutorial, tutorials.ActiveTutorial);
    }

    [Fact]
    public void Tickets_that_arrive_while_the_popup_is_open_are_shown_at_once()
    {
        using var stage = new PopupStage(hasServer: true);
        var current = EventStarter.StartPresents(stage);
        stage.Popups.CloseAllPopups(instant: true);
        current.OpenEventPopup();
        stage.Window.Frames(2);
        Assert.Equal(0, CountSteps());

        stage.Game.Balance.EarnCurrencies(Currency.TicketCurrency(25), CurrenciesEarnedReason.UnitTest);
        stage.Window.Frames(2);
        Assert.Equal((1, 20), (CountSteps(), current.LastShownProgress));

        // A building is shown in a popup of its own, above the one of the event.
        stage.Game.Balance.EarnCurrencies(Currency.TicketCurrency(200), CurrenciesEarnedReason.UnitTest);
        current.Collect(current.Milestones.First(step => step.Reward.Buildings.Count > 0)!);
        stage.Window.Show("parcels-won");
        Assert.IsType<ReceiveRewardPopup>(stage.View.TopPopup);

        int CountSteps() => stage.View.TopPopup!.Object.GetInChildren<QVBText>().Count(text => text.Text == Localization.Key("parcels_unwrap").Translate());
    }

    [Fact]
    public void After_the_last_milestone_the_buildings_are_shown_and_the_wheel_contains_no_presents()
    {
        using var time = new TestTime();
        ServerAddresses.Current.UseEmbeddedServer();
        var game = new Model().StartGame();
        TestTutorials.SkipBeginning(game);
        EventStarter.StartPresents(game);
        time.Await(() => game.PresentsEventManager.CurrentState is GameplayEventState.Enabled);
        Assert.True(HasPresents());

        var current = game.PresentsEventManager.CurrentEvent!;
        game.Balance.EarnCurrencies(Currency.TicketCurrency(10_000), CurrenciesEarnedReason.UnitTest);
        current.Milestones.ToList().ForEach(current.Collect);
        Assert.Equal((GameplayEventState.None, false), (game.PresentsEventManager.CurrentState, HasPresents()));
        Assert.True(game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(request => request.Reward.HasBuildings));

        bool HasPresents() => game.WheelOfFortune.CurrentRewards.Rewards.Any(reward => reward.IsMatchingName(CurrencyType.Present));
    }

    [Fact]
    public void Conversion_of_presents_continues_in_a_save_from_another_computer()
    {
        using var time = new TestTime();
        ServerAddresses.Current.UseEmbeddedServer();
        var model = new Model();
        var game = model.StartGame();
        TestTutorials.SkipBeginning(game);
        EventStarter.StartPresents(game);
        time.Await(() => game.PresentsEventManager.CurrentState is GameplayEventState.Enabled);
        var bank = (CommercialBuilding)game.Place("piggyBank");
        game.ConnectToRoad(bank);
        game.Balance.EarnCurrencies(Currency.PresentCurrency(100), CurrenciesEarnedReason.UnitTest);
        bank.StartCurrencyConversion(game.CurrencyConversionManager.AvailableConversions[0]);
        Assert.True(bank.CurrencyConversionProcess!.ToCurrencies.Contains(CurrencyType.Ticket));

        model.StorageController.Save();
        model.StorageController.LoadCloudStorage(StorageController.StorageToString(model.StorageController.CloudStorageRoot));
        game = model.StartGame();
        Assert.True(game.IslandsManager.Islands[0].GridObjectCollection.Buildings.OfType<CommercialBuilding>().Single().IsConverting);
    }

    [Fact]
    public void Tickets_still_count_after_the_event_has_ended_while_the_game_was_closed()
    {
        using var time = new TestTime();
        ServerAddresses.Current.UseEmbeddedServer();
        var model = new Model();
        TestTutorials.SkipBeginning(model.StartGame());
        EventStarter.StartPresents(model.Game!, days: 1);
        time.Await(() => model.Game!.PresentsEventManager.CurrentState is GameplayEventState.Enabled);
        model.Game!.Balance.EarnCurrencies(Currency.TicketCurrency(15), CurrenciesEarnedReason.UnitTest);
        model.Game!.PopupManager.CloseAllPopups();
        model.StorageController.Save();

        // The next reward is offered as soon as the asset pack is loaded.
        time.Restart(TimeSpan.FromDays(2));
        var game = new Model().StartGame();
        time.Await(() => game.PopupManager.IsPopupRequested<PresentsEventPopupRequest>());
        var current = game.PresentsEventManager.CurrentEvent!;
        Assert.Equal(20, current.LastChanceMilestone!.Milestone);

        // Each ticket that arrives while the player gets gold lowers the price.
        game.Balance.SpendCurrencies(game.Balance.GetCurrency(CurrencyType.Gold), CurrenciesSpentReason.UnitTest);
        current.CollectLastChanceReward();
        var payment = game.PopupManager.OpenedPopupRequests.OfType<MoreCashGoldPopupRequest>().Single();
        Assert.True(payment.IsValid);
        game.Balance.EarnCurrencies(Currency.TicketCurrency(4), CurrenciesEarnedReason.UnitTest);
        Assert.False(payment.IsValid);
        game.Balance.EarnCurrencies(Currency.TicketCurrency(1), CurrenciesEarnedReason.UnitTest);
        Assert.True(current.Milestones[0].CanCollect);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Tickets_in_a_building_are_lost_when_the_event_ends(bool isReady)
    {
        using var stage = OpenEventPopup();
        var (bank, current) = (stage.PlaceBank(), stage.Game.PresentsEventManager.CurrentEvent!);
        stage.Game.ConnectToRoad(stage.Place("cottage"));
        stage.Await(() => bank.Employees > 0);
        var conversion = stage.Game.CurrencyConversionManager.AvailableConversions.First(offer => offer.ToCurrency.IsMatchingName(CurrencyType.Ticket))!;
        stage.Game.Balance.EarnCurrencies(conversion.FromCurrency, CurrenciesEarnedReason.UnitTest);
        bank.StartCurrencyConversion(conversion);
        if (isReady)
            stage.Window.Frames(2, seconds: conversion.Duration);
        Assert.Equal(isReady, bank.ProfitCollectBehaviour?.Profit.Contains(CurrencyType.Ticket) == true);
        var tickets = current.Tickets;
        current.LiveOpsEvent.UpdateEndTime(AntiCheatDateTime.UtcNow);
        stage.Window.Frames(3);
        Assert.Equal((false, false, tickets), (bank.IsConverting, bank.ProfitCollectBehaviour?.Profit.Contains(CurrencyType.Ticket) == true, current.Tickets));
    }

    /// <summary>Starts the event, gives the player the first ticket, and opens the popup.</summary>
    private static PopupStage OpenEventPopup(Action<JsonObject>? change = null)
    {
        var stage = new PopupStage(hasServer: true);
        var current = EventStarter.StartPresents(stage, change: change);
        stage.Popups.CloseAllPopups(instant: true);
        stage.Game.IslandsManager.OpenIsland(IslandId.IslandA);
        stage.Game.Balance.EarnCurrencies(Currency.TicketCurrency(1), CurrenciesEarnedReason.UnitTest);
        current.OpenEventPopup();
        stage.Window.Frames(60);
        return stage;
    }
}
