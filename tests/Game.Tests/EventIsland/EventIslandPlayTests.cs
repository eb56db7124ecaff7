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
using Harborside.Game.World;
using Harborside.Simulator;

namespace Harborside.Game.Tests.EventIsland;

/// <summary>The island by mouse, from the first gull to the farewell.</summary>
[TakesLong]
public sealed class EventIslandPlayTests
{
    [Fact]
    public void The_island_is_played_with_the_mouse()
    {
        using var town = new Town(hasServer: true);
        PassingIsland.Announce(town.Game);
        Pass(town, () => town.Game.Get<EventIslandEventManager>().CurrentState is GameplayEventState.Enabled);
        Pass(town, () => town.Game.PopupManager.TopPopupRequest is EventIslandEventHelpPopupRequest);
        town.Frames(60);
        town.Picture("event-island-help");
        town.Click(town.Find<EventIslandEventHelpPopup>().Stage.Button);
        Pass(town, () => !town.View.IsLoading);
        town.Frames(60);
        town.Picture("event-island");
        var island = Assert.IsType<Game.EventIsland.EventIsland>(town.Game.IslandsManager.CurrentIsland);

        // Only gold is worth anything here.
        town.Game.PopupManager.RequestSinglePopup(new ShopPopupRequest(CurrencyType.Gold));
        town.Frames(30);
        Assert.Equal(
            [ShopMenuTabs.BuildingPacks, ShopMenuTabs.Gold],
            town.Find<ShopPopup>().TabController.Tabs.Where(tab => tab.Object.IsActive).Select(tab => tab.TabId));
        town.Game.PopupManager.CloseAllPopups();
        town.Frames(30);

        var tutorials = town.Game.Get<TutorialManager>();
        Assert.Equal(TutorialType.EventIslandClassicProfit, tutorials.ActiveTutorial?.TutorialType);
        var player = new Pupil(town, "event-island-tutorial") { IsHasty = true };
        while (tutorials.HasActiveTutorial)
            player.FollowHand();

        town.Click(town.Find<EventIslandHUDWarehouseButton>().Button);
        town.Picture("event-island-camp");
        town.Click(town.Find<BuildingWarehouseItemView>().PlaceButton);
        town.Picture("event-island-building");
        town.Click(town.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        town.Frames(60);
        town.Picture("event-island-placing");
        town.Click(town.Find<BuildConfirmPopup>().ConfirmButton);
        town.Picture("event-island-built");
        var tower = Assert.Single(island.GridObjectCollection.Buildings);
        Assert.Equal(BuildingState.Constructing, tower.State);

        town.Pass(70);
        town.Frames(10);
        town.Click(tower);
        Assert.Equal(BuildingState.Normal, tower.State);
        town.Picture("event-island-tower");

        var land = island.ExpansionManager.AllExpansionBlocks.Single(block => block.IsPlayerUnlockable);
        town.Click(land.BuySign!);
        town.Picture("event-island-land");
        town.Click(town.Find<BuyExpansionPopup>().CashButton);
        Assert.True(land.Unlocked);
        town.Frames(120);

        // It may stand anywhere on that land.
        town.Camera.CameraPosition = town.View.CurrentIslandView!.IsometricGridView.GridPointToWorldPosition(land.Chest!.Area.Center);
        town.Frames();
        town.Click(land.Chest!);
        Pass(town, () => town.Game.PopupManager.TopPopupRequest is ReceiveRewardPopupRequest);
        town.Frames(60);
        town.Picture("event-island-chest");
        town.Click(town.Find<ReceiveRewardPopup>().CollectButton);
        town.Frames(120);
        town.Picture("event-island-chest-after");
        Assert.Equal(2, town.Game.Get<EventIslandEventManager>().BuildingWarehouseManager!.GetBuildingCount("campBar", includeStored: false, includeNew: true));

        town.Restart(TimeSpan.FromHours(1));
        town.Game.PopupManager.CloseAllPopups();
        Pass(town, () => town.FindAll<EventIslandEventButton>().Any());
        town.Frames(60);
        town.Picture("event-island-home");
        town.Click(town.Find<EventIslandEventButton>().Button);
        Pass(town, () => !town.View.IsLoading);
        town.Picture("event-island-again");
        island = Assert.IsType<Game.EventIsland.EventIsland>(town.Game.IslandsManager.CurrentIsland);
        Assert.Equal(BuildingState.Normal, Assert.Single(island.GridObjectCollection.Buildings).State);

        // It drifts on while he looks into the camp.
        town.Click(town.Find<EventIslandHUDWarehouseButton>().Button);
        town.Pass(TimeSpan.FromDays(PassingIsland.Days).TotalSeconds);
        AwaitFarewell(town);
        Assert.Null(town.Game.IslandsManager.CurrentIsland);
        town.Picture("event-island-gone");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void It_drifts_on_while_the_player_builds_and_he_builds_on_at_home(bool isLayingRoad)
    {
        using var town = new Town(hasServer: true);
        PassingIsland.Announce(town.Game);
        Pass(town, () => town.Game.Get<EventIslandEventManager>().CurrentState is GameplayEventState.Enabled);
        town.Game.PopupManager.CloseAllPopups();
        town.Game.Get<EventIslandEventManager>().CurrentEvent!.OpenEventIsland();
        Pass(town, () => !town.View.IsLoading);
        town.Game.Get<TutorialManager>().QuitTutorial();
        town.Frames(60);
        var island = Assert.IsType<Game.EventIsland.EventIsland>(town.Game.IslandsManager.CurrentIsland);
        if (isLayingRoad)
        {
            island.RoadBuilder.StartProcess(RoadType.Road);
            town.Frames(30);
            town.Drag(town.Centre, town.Centre + new Vector2(200, 100));
            Assert.True(town.FindAll<RoadSelectionPopup>().Any());
        }
        else
        {
            town.Click(town.Find<EventIslandHUDWarehouseButton>().Button);
            town.Click(town.Find<BuildingWarehouseItemView>().PlaceButton);
            town.Click(town.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
            Assert.True(town.FindAll<BuildConfirmPopup>().Any());
        }

        town.Pass(TimeSpan.FromDays(PassingIsland.Days).TotalSeconds);
        AwaitFarewell(town);
        Assert.Null(town.Game.IslandsManager.CurrentIsland);
        town.Picture($"event-island-gone-{isLayingRoad}");
        town.Game.PopupManager.CloseAllPopups();
        town.Game.IslandsManager.OpenIsland(IslandId.IslandA);
        Pass(town, () => !town.View.IsLoading && town.Game.IslandsManager.CurrentIsland is Island);
        town.Game.PopupManager.CloseAllPopups();
        town.Frames(60);
        town.Click(town.Find<HUDRoadsButton>().Button);
        town.Picture($"event-island-home-{isLayingRoad}");
        Assert.True(town.FindAll<RoadSelectionPopup>().Any());
    }

    [Fact]
    public void Building_is_placed_on_the_land_that_the_player_buys_for_it()
    {
        using var town = new Town(hasServer: true);
        var events = town.Game.Get<EventIslandEventManager>();
        PassingIsland.Announce(town.Game);
        Pass(town, () => events.CurrentState is GameplayEventState.Enabled);
        town.Game.PopupManager.CloseAllPopups();
        events.CurrentEvent!.OpenEventIsland();
        Pass(town, () => !town.View.IsLoading);
        town.Game.Get<TutorialManager>().QuitTutorial();
        town.Frames(60);
        town.Game.PopupManager.CloseAllPopups();
        var (island, warehouse) = (events.CurrentEvent.EventIsland!, events.CurrentEvent.BuildingWarehouseManager!);
        town.Game.Balance.EarnCurrencies(Currencies.Parse("EventIsland_Currency1,100000"), CurrenciesEarnedReason.UnitTest);
        var land = island.ExpansionManager.AllExpansionBlocks.First(static block => block.IsPlayerUnlockable)!;
        town.Game.IslandsManager.BuildingCarrier.TakeToLand(
            new WarehouseBuildingBuilderRequest<EventIslandBuildingProperties>(
                warehouse, warehouse.NewBuildings[0], Currency.Invalid, durationSeconds: 0, isNewBuilding: true),
            island, land);
        town.Frames(60);
        town.Click(town.Find<BuyExpansionPopup>().CashButton);
        town.Frames(120);
        Assert.True(land.Unlocked);
        Assert.IsType<BuildConfirmPopupRequest>(town.Game.PopupManager.TopPopupRequest);
    }

    private static void AwaitFarewell(Town town) => Pass(town, () =>
    {
        // What begins meanwhile speaks first.
        if (town.Game.PopupManager.TopPopupRequest is AnnouncementPopupRequest)
            town.Game.PopupManager.CloseAllPopups();
        return town.Game.PopupManager.TopPopupRequest is EndOfEventPopupRequest;
    });

    // News wait until the player has rested from the last ones, which are minutes.
    private static void Pass(Town town, Func<bool> condition) => Patience.Await(condition, () => town.Pass(1));
}
