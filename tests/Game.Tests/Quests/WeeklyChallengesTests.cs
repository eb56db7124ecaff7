using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.RegularExpressions;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Quests;
using Harborside.Game.Tests.Popups;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Quests;

public sealed class WeeklyChallengesTests
{
    [Fact]
    public void Challenges_are_completed_until_the_target_is_reached_and_the_building_is_paid_at_the_end()
    {
        using var stage = new PopupStage();
        var week = StartWeek(stage.Game, "target = 20");
        Assert.Equal(3, week.ChallengeSlots.Select(slot => slot.CurrentChallenge!.Identifier).Distinct().Count());

        // Each discarded challenge is replaced later than the one before.
        foreach (var slot in week.ChallengeSlots)
            slot.DiscardChallenge();
        var now = AntiCheatDateTime.UtcNow;
        Assert.Equal([1, 2, 4], week.ChallengeSlots.Select(slot => Math.Round((slot.CooldownEndTime - now).TotalHours)));
        Assert.Equal(3, week.ChallengeSlots.Count(slot => slot.IsOnCooldown));
        stage.Window.Frames(1, seconds: 3700);
        Assert.Equal([false, true, true], week.ChallengeSlots.Select(slot => slot.IsOnCooldown));

        // A challenge that is skipped for gold gives its full reward and is replaced at once.
        stage.Game.Balance.EarnCurrencies(Currency.GoldCurrency(1000), CurrenciesEarnedReason.UnitTest);
        var (place, building) = (week.ChallengeSlots[0], week.Properties.BuildingReward);
        for (var laps = 0L; laps < 20; Assert.Equal(laps, week.Progress))
        {
            var challenge = place.CurrentChallenge!;
            laps += challenge.EventReward.Value;

            // The gold that was paid for one challenge may complete the next one.
            if (challenge.State is QuestState.Achieved)
                challenge.Collect();
            else
                place.TrySkipChallenge();
            Assert.Equal(laps >= 20, challenge == place.CurrentChallenge);
        }
        var gold = stage.Game.Balance.GetValue(CurrencyType.Gold);
        place.TrySkipChallenge();
        Assert.Equal(gold, stage.Game.Balance.GetValue(CurrencyType.Gold));

        // The event is over, but the reward stays.
        stage.Window.Frames(2, seconds: 7 * 86400);
        Assert.NotSame(week, stage.Game.WeeklyChallengesEventManager.CurrentEvent);
        Assert.Equal(0, stage.Game.Balance.GetValue(CurrencyType.WeeklyChallengeEventScore));

        // The reward may wait behind a chest that a challenge gave.
        ReceiveRewardPopupRequest reward = null!;
        Assert.True(stage.Popups.IsPopupRequested<ReceiveRewardPopupRequest>(request => (reward = request).Reward.Buildings.Count == 1));
        Assert.Equal(building.BaseKey, reward.Reward.Buildings[0].BuildingProperties.BaseKey);
    }

    [Fact]
    public void Event_ends_when_the_player_collects_the_building()
    {
        using var stage = new PopupStage();
        var week = StartWeek(stage.Game, "target = 20");
        stage.Popups.CloseAllPopups(instant: true);
        stage.Game.Balance.EarnCurrencies(new Currency(CurrencyType.WeeklyChallengeEventScore, 20), CurrenciesEarnedReason.UnitTest);
        stage.Window.Frames(60);
        Assert.NotEqual(GameplayEventState.Ended, week.CurrentState);
        stage.Popups.ClosePopup(Assert.IsType<ReceiveRewardPopupRequest>(stage.Popups.TopPopupRequest));
        Assert.Equal(GameplayEventState.Ended, week.CurrentState);
        Assert.Null(stage.Game.WeeklyChallengesEventManager.CurrentEvent);
    }

    [Fact]
    public void Buildings_of_the_weekly_challenges_are_neither_in_the_shop_nor_offered()
    {
        using var stage = new PopupStage();
        var buildings = Regex.Matches(File.ReadAllText(GetEventFile("calendar.json")), @"challengesEvent\.buildingReward = (\w+)")
            .Select(match => stage.Game.Properties.BuildingPropertiesList.GetBuildingProperties(match.Groups[1].Value)!).ToList();
        Assert.Equal(12, buildings.Count);
        Assert.All(
            buildings,
            building => Assert.Equal(BuildingAvailability.Nowhere, building.Availability & (BuildingAvailability.Shop | BuildingAvailability.OneTimeOffer)));
    }

    [Fact]
    public void Popup_closes_when_the_event_ends()
    {
        using var stage = new PopupStage();
        stage.Popups.RequestSinglePopup(new WeeklyChallengesEventPopupRequest(StartWeek(stage.Game, "target = 20")));
        stage.Window.Frames(20);
        Assert.IsType<WeeklyChallengesEventPopup>(stage.View.TopPopup);
        stage.Window.Frames(2, seconds: 7 * 86400);
        Assert.False(stage.Popups.IsPopupRequested<WeeklyChallengesEventPopupRequest>());
    }

    [Fact]
    public void Cooldown_that_began_while_the_clock_was_ahead_lasts_no_longer_than_usual()
    {
        using var stage = new PopupStage();
        var week = StartWeek(stage.Game, "target = 20");
        week.ChallengeSlots[0].DiscardChallenge();
        var (node, now) = (week.ChallengeSlots[0].Serialize(), AntiCheatDateTime.UtcNow);
        node.SetDateTime("CooldownEndDateTime", now.AddDays(30));
        var pool = new WeeklyChallengesPool(new StorageDictionary(), new QuestFactory(stage.Game), week.Properties, week.LiveOpsEvent);
        var slot = new WeeklyChallengeSlot(
            node, stage.Game.GameRoutineRunner, pool, () => true, week.LiveOpsEvent, stage.Game.VideoAdsManager);
        Assert.Equal(now.AddHours(week.Properties.CooldownDurationsHours.Max()), slot.CooldownEndTime);
    }

    [Fact]
    public void Challenge_can_be_skipped_for_gold_only_until_the_event_ends()
    {
        using var stage = new PopupStage();
        var balance = stage.Game.Balance;

        // Before the event begins, because one of its challenges is to spend gold.
        balance.SpendCurrencies(balance.GetCurrency(CurrencyType.Gold), CurrenciesSpentReason.Unknown);
        var slot = StartWeek(stage.Game, "target = 20").ChallengeSlots[0];
        slot.TrySkipChallenge();
        var payment = Assert.IsType<MoreCashGoldPopupRequest>(stage.Popups.TopPopupRequest);
        Assert.True(payment.IsValid);

        // The event ends while the player gets gold.
        stage.Window.Frames(2, seconds: 7 * 86400);
        Assert.False(payment.IsValid);
        balance.EarnCurrencies(Currency.GoldCurrency(1000), CurrenciesEarnedReason.UnitTest);
        var gold = balance.GetValue(CurrencyType.Gold);
        slot.TrySkipChallenge();
        Assert.Equal(gold, balance.GetValue(CurrencyType.Gold));
    }

    [Theory]
    [InlineData("wide", 1920, 1080, "English")]
    [InlineData("wide", 1920, 1080, "Arabic")]
    [InlineData("43", 1024, 768, "German")]
    [InlineData("small", 854, 480, "Thai")]
    public void Popup_of_the_weekly_challenges_fits_into_every_window(string size, int width, int height, string language)
    {
        using var stage = new PopupStage(width, height, language);
        var week = StartWeek(stage.Game, "target = 100");
        stage.Game.Balance.EarnCurrencies(new Currency(CurrencyType.WeeklyChallengeEventScore, 45), CurrenciesEarnedReason.UnitTest);
        week.ChallengeSlots[2].DiscardChallenge();
        stage.Popups.RequestSinglePopup(new WeeklyChallengesEventPopupRequest(week));
        stage.Window.Show($"laps-{size}-{language}");
        stage.Window.AssertTextsFit();

        // A click on the building at the end of the track shows what it is.
        var building = stage.View.TopPopup!.Object.GetInChildren<WeeklyChallengesEventRewardBar>().Single().Reward;
        stage.Window.Press(building);
        Assert.Equal(week.Properties.BuildingReward, Assert.IsType<InfoBuildingPopupRequest>(stage.Popups.TopPopupRequest).BuildingProperties);
        stage.Popups.ClosePopup(stage.Popups.TopPopupRequest!);
        stage.Window.Frames(60);

        // Tooltips explain both buttons that end a challenge.
        var card = Assert.IsType<WeeklyChallengesEventPopup>(stage.View.TopPopup).SlotViews[0].ChallengeView;
        foreach (var (button, note) in new (Component, string)[] { (card.DiscardButton, "laps_give_up"), (card.SkipButton, "laps_finish_now") })
        {
            stage.Window.PointAt(button);
            stage.Window.Show($"{note}-{size}-{language}");
            Assert.True(HUDHint.IsAnyOpen);
            stage.Window.AssertTextsFit();
        }
    }

    [Theory]
    [InlineData("Arabic")]
    [InlineData("Dutch")]
    [InlineData("English")]
    [InlineData("French")]
    [InlineData("German")]
    [InlineData("Spanish")]
    [InlineData("Thai")]
    [InlineData("Turkish")]
    public void Every_challenge_fits_on_its_card(string language)
    {
        using var stage = new PopupStage(language: language);
        var week = StartWeek(stage.Game, "target = 100");
        stage.Popups.RequestSinglePopup(new WeeklyChallengesEventPopupRequest(week));
        stage.Window.Show($"laps-card-{language}");
        var (card, factory) = (Assert.IsType<WeeklyChallengesEventPopup>(stage.View.TopPopup).SlotViews[0].ChallengeView, new QuestFactory(stage.Game));
        foreach (var task in week.Properties.ChallengeProperties)
        {
            card.Initialize(factory.CreateWeeklyChallenge(new StorageDictionary(), task, week.LiveOpsEvent)!);
            stage.Window.Frames(1);
            stage.Window.AssertTextsFit();
        }
    }

    [Fact]
    public void Speech_balloon_hides_no_button_during_the_tutorial()
    {
        using var stage = new PopupStage();
        stage.Popups.RequestSinglePopup(new WeeklyChallengesEventPopupRequest(StartWeek(stage.Game, "target = 100")));
        stage.Window.Frames(60);
        var (dialog, window) = (new TutorialDialog(), Assert.IsType<WeeklyChallengesEventPopup>(stage.View.TopPopup));
        dialog.Object.SetParent(stage.Window.Root);
        dialog.Show(
            new TutorialSpeech(
                Localization.Key("tutorial_challenges_event_progress_bar"), AdvisorPositionType.Left, CharacterType.WeeklyChallengesEvent,
                HasOverlay: false, window,
                Localization.Key("continue_message_simple")),
            () => { });
        stage.Window.Frames(60);
        stage.Window.Picture("laps-lesson");
        var balloon = dialog.Balloon!.Object.Rect.GetWorldRect();
        Assert.DoesNotContain(
            window.Object.GetInChildren<QVBButton>(), button => button.Object.IsActiveInScene && button.Object.Rect.GetWorldRect().Overlaps(balloon));
    }

    private static string GetEventFile(string name, [CallerFilePath] string thisFile = "") =>
        Path.Combine(Path.GetDirectoryName(thisFile)!, "../../../content/events", name);

    internal static WeeklyChallengesEvent StartWeek(Game game, string target, string onlyTask = "laps")
    {
        var data = File.ReadAllLines(GetEventFile("laps.properties"))
            .Where(line => !line.StartsWith("laps", StringComparison.Ordinal) || line.StartsWith(onlyTask, StringComparison.Ordinal));
        var now = (long)(AntiCheatDateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds;
        string[] lines = [.. data, "challengesEvent.buildingReward = treeHouse", $"challengesEvent.{target}"];
        game.Get<Harborside.Game.LiveOps.LiveOps>().LiveOpsEventsWebManager.ParseWebRequest(
            $$"""
            { "sales": [{ "id": 1, "minimum_days_played": 0, "event_type": "WeeklyChallengesEvent", "start_timestamp": {{now - 1}},
              "end_timestamp": {{now + (6 * 86400)}}, "content_asset_key": "laps", "properties": {{JsonSerializer.Serialize(lines)}} }] }
            """);
        return game.WeeklyChallengesEventManager.CurrentEvent!;
    }
}
