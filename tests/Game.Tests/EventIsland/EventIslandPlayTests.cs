using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.EventIsland;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.Tests.World;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;
using Harborside.Game.World;
using Harborside.Simulator;

namespace Harborside.Game.Tests.EventIsland;

/// <summary>Plays an event island with the mouse, from its announcement to its end.</summary>
[TakesLong]
public sealed class EventIslandPlayTests
{
    [Fact]
    public void Event_island_can_be_played_from_the_announcement_to_the_end()
    {
        using var driver = new GameDriver(hasServer: true);
        EventIslandSimulation.Announce(driver.Game);
        Pass(driver, () => driver.Game.EventIslandEventManager.CurrentState is GameplayEventState.Enabled);
        Pass(driver, () => driver.Game.PopupManager.TopPopupRequest is EventIslandEventHelpPopupRequest);
        driver.Frames(60);
        driver.Picture("event-island-help");
        driver.Click(driver.Find<EventIslandEventHelpPopup>().Presentation.Button);
        Pass(driver, () => !driver.View.IsLoading);
        driver.Frames(60);
        driver.Picture("event-island");
        var island = Assert.IsType<Harborside.Game.EventIsland.EventIsland>(driver.Game.IslandsManager.CurrentIsland);

        // On an event island, the shop sells only what is useful there.
        driver.Game.PopupManager.RequestSinglePopup(new ShopPopupRequest(CurrencyType.Gold));
        driver.Frames(30);
        Assert.Equal(
            [ShopMenuTabs.BuildingPacks, ShopMenuTabs.Gold],
            driver.Find<ShopPopup>().TabController.Tabs.Where(tab => tab.Object.IsActive).Select(tab => tab.TabId));
        driver.Game.PopupManager.CloseAllPopups();
        driver.Frames(30);

        var tutorials = driver.Game.TutorialManager;
        Assert.Equal(TutorialType.EventIslandClassicProfit, tutorials.ActiveTutorial?.TutorialType);
        var player = new TutorialFollower(driver, "event-island-tutorial") { ClicksTwice = true };
        while (tutorials.HasActiveTutorial)
            player.FollowHand();

        driver.Click(driver.Find<EventIslandHUDWarehouseButton>().Button);
        driver.Picture("event-island-camp");
        driver.Click(driver.Find<BuildingWarehouseItemView>().PlaceButton);
        driver.Picture("event-island-building");
        driver.Click(driver.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        driver.Frames(60);
        driver.Picture("event-island-placing");
        driver.Click(driver.Find<BuildConfirmPopup>().ConfirmButton);
        driver.Picture("event-island-built");
        var tower = Assert.Single(island.GridObjectCollection.Buildings);
        Assert.Equal(BuildingState.Constructing, tower.State);

        driver.Pass(70);
        driver.Frames(10);
        driver.Click(tower);
        Assert.Equal(BuildingState.Normal, tower.State);
        driver.Picture("event-island-tower");

        var land = island.ExpansionManager.AllExpansionBlocks.Single(block => block.IsPlayerUnlockable);
        driver.Click(land.BuySign!);
        driver.Picture("event-island-land");
        driver.Click(driver.Find<BuyExpansionPopup>().CashButton);
        Assert.True(land.Unlocked);
        driver.Frames(120);

        // The chest may be anywhere on that land.
        driver.Camera.CameraPosition = driver.View.CurrentIslandView!.IsometricGridView.GridPointToWorldPosition(land.Chest!.Area.Center);
        driver.Frames();
        driver.Click(land.Chest!);
        Pass(driver, () => driver.Game.PopupManager.TopPopupRequest is ReceiveRewardPopupRequest);
        driver.Frames(60);
        driver.Picture("event-island-chest");
        driver.Click(driver.Find<ReceiveRewardPopup>().CollectButton);
        driver.Frames(120);
        driver.Picture("event-island-chest-after");
        Assert.Equal(
            2, driver.Game.EventIslandEventManager.BuildingWarehouseManager!.GetBuildingCount("campBar", includeStored: false, includeNew: true));

        driver.Restart(TimeSpan.FromHours(1));
        driver.Game.PopupManager.CloseAllPopups();
        Pass(driver, () => driver.FindAll<EventIslandEventButton>().Any());
        driver.Frames(60);
        driver.Picture("event-island-home");
        driver.Click(driver.Find<EventIslandEventButton>().Button);
        Pass(driver, () => !driver.View.IsLoading);
        driver.Picture("event-island-again");
        island = Assert.IsType<Harborside.Game.EventIsland.EventIsland>(driver.Game.IslandsManager.CurrentIsland);
        Assert.Equal(BuildingState.Normal, Assert.Single(island.GridObjectCollection.Buildings).State);

        // The event ends while the warehouse is open.
        driver.Click(driver.Find<EventIslandHUDWarehouseButton>().Button);
        driver.Pass(TimeSpan.FromDays(EventIslandSimulation.Days).TotalSeconds);
        AwaitEndOfEvent(driver);
        Assert.Null(driver.Game.IslandsManager.CurrentIsland);
        driver.Picture("event-island-gone");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Event_island_disappears_while_the_player_builds_and_roads_can_be_drawn_at_home_afterwards(bool isLayingRoad)
    {
        using var driver = new GameDriver(hasServer: true);
        var island = OpenEventIsland(driver).EventIsland!;
        if (isLayingRoad)
        {
            island.RoadBuilder.StartProcess(RoadType.Road);
            driver.Frames(30);
            driver.Drag(driver.Centre, driver.Centre + new Vector2(200, 100));
            Assert.True(driver.FindAll<RoadSelectionPopup>().Any());
        }
        else
        {
            driver.Click(driver.Find<EventIslandHUDWarehouseButton>().Button);
            driver.Click(driver.Find<BuildingWarehouseItemView>().PlaceButton);
            driver.Click(driver.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
            Assert.True(driver.FindAll<BuildConfirmPopup>().Any());
        }

        driver.Pass(TimeSpan.FromDays(EventIslandSimulation.Days).TotalSeconds);
        AwaitEndOfEvent(driver);
        Assert.Null(driver.Game.IslandsManager.CurrentIsland);
        driver.Picture($"event-island-gone-{isLayingRoad}");
        driver.Game.PopupManager.CloseAllPopups();
        driver.Game.IslandsManager.OpenIsland(IslandId.IslandA);
        Pass(driver, () => !driver.View.IsLoading && driver.Game.IslandsManager.CurrentIsland is Island);

        // Announcements that were dropped while they waited open again.
        Pass(driver, () =>
        {
            driver.Game.PopupManager.CloseAllPopups();
            driver.Frames(60);
            return !driver.Game.PopupManager.IsShowingPopup;
        });
        driver.Click(driver.Find<HUDRoadsButton>().Button);
        driver.Picture($"event-island-home-{isLayingRoad}");
        Assert.True(driver.FindAll<RoadSelectionPopup>().Any());
    }

    [Fact]
    public void New_buildings_and_cranes_count_when_their_flying_pictures_arrive()
    {
        using var driver = new GameDriver(hasServer: true);
        var warehouse = OpenEventIsland(driver).BuildingWarehouseManager!;
        var (crates, cranes) = (driver.Find<EventIslandHUDWarehouseButton>(), driver.Find<EventIslandHUDCraneCurrencyBar>());
        var craneText = cranes.Object.GetInChildren<QVBText>().Single();
        var building = warehouse.NewBuildings[0].BuildingProperties;
        for (var count = 0; count < 2; count++)
            warehouse.SaveBuilding(building, accessoryIndex: 0, level: 0, isNew: true, BuildingObtainSource.ExpansionChest, earnSource: null);
        driver.Game.Balance.EarnCurrencies(new Currency(CurrencyType.EventIsland_Crane, 1), CurrenciesEarnedReason.EventIsland_ExpansionChest);
        driver.Frames(10);
        Assert.Equal(("7", "2/2"), (crates.Badge.Text.Text, craneText.Text));

        // The badge counts up, and repeated pictures change nothing.
        EventIslandHUDWarehouseButton.ShowArrivals([building]);
        var amounts = new List<string>();
        for (var frame = 0; frame < 150; frame++)
        {
            driver.Frames(1);
            amounts.Add(crates.Badge.Text.Text);
        }
        Assert.Equal(["7", "8", "9"], amounts.Distinct());
        Assert.Equal("3/3", craneText.Text);
    }

    [Fact]
    public void Name_of_the_event_island_follows_the_language()
    {
        using var driver = new GameDriver(hasServer: true);
        var islandEvent = OpenEventIsland(driver);
        var name = driver.Find<EventIslandHUDBanner>().Object.Parent!.GetInChildren<QVBText>().First();
        Assert.Equal("Overdue", name.Text);
        Localization.CurrentCulture = Localization.AvailableCultures.Single(culture => culture.ISOCode == "de");
        Pass(driver, () => islandEvent.Title!.Translate() != "Overdue");
        driver.Frames();
        Assert.Equal(islandEvent.Title!.Translate(), name.Text);
    }

    private static EventIslandEvent OpenEventIsland(GameDriver driver)
    {
        EventIslandSimulation.Announce(driver.Game);
        Pass(driver, () => driver.Game.EventIslandEventManager.CurrentState is GameplayEventState.Enabled);
        driver.Game.PopupManager.CloseAllPopups();
        var islandEvent = driver.Game.EventIslandEventManager.CurrentEvent!;
        islandEvent.OpenEventIsland();
        Pass(driver, () => !driver.View.IsLoading);
        driver.Game.TutorialManager.QuitTutorial();
        driver.Frames(60);
        return islandEvent;
    }

    private static void AwaitEndOfEvent(GameDriver driver) => Pass(driver, () =>
    {
        // Announcements of other events may open first.
        if (driver.Game.PopupManager.TopPopupRequest is AnnouncementPopupRequest)
            driver.Game.PopupManager.CloseAllPopups();
        return driver.Game.PopupManager.TopPopupRequest is EndOfEventPopupRequest;
    });

    // Plays second by second, because announcements wait for some minutes after the last popup.
    private static void Pass(GameDriver driver, Func<bool> condition) => Polling.Until(condition, () => driver.Pass(1));
}
