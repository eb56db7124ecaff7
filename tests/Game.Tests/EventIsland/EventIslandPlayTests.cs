using Harborside.Game.Buildings;
using Harborside.Game.EventIsland;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Tests.World;
using Harborside.Game.World;
using Harborside.Simulator;

namespace Harborside.Game.Tests.EventIsland;

/// <summary>The island by mouse, from the help to the first bar.</summary>
[Collection("Window")]
public sealed class EventIslandPlayTests
{
    [Fact]
    public void The_island_is_played_with_the_mouse()
    {
        using var town = new Town(hasServer: true);
        PassingIsland.Announce(town.Game);
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                town.Frames();
                return town.Game.EventIslandEventManager.CurrentState is GameplayEventState.Enabled;
            },
            TimeSpan.FromSeconds(30)));
        town.Frames(60);
        town.Picture("event-island-announced");
        while (town.Game.PopupManager.TopPopupRequest is { } request and not EventIslandEventHelpPopupRequest)
        {
            town.Game.PopupManager.ClosePopup(request);
            town.Frames(60);
        }
        town.Picture("event-island-help");
        town.Click(town.Find<EventIslandEventHelpPopup>().Stage.Button);
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                town.Frames(10);
                return !town.View.IsLoading;
            },
            TimeSpan.FromSeconds(30)));
        town.Frames(60);
        town.Picture("event-island");
        Assert.IsType<Game.EventIsland.EventIsland>(town.Game.IslandsManager.CurrentIsland);

        town.Click(town.Find<EventIslandHUDWarehouseButton>().Button);
        town.Picture("event-island-camp");
        town.Click(town.Find<BuildingWarehouseItemView>().PlaceButton);
        town.Picture("event-island-building");
        town.Click(town.Find<BuildingPopup>().PurchaseButtonsContent.TimedButton);
        town.Frames(60);
        town.Picture("event-island-placing");
        town.Click(town.Find<BuildConfirmPopup>().ConfirmButton);
        town.Picture("event-island-built");
        var tower = Assert.Single(town.Game.IslandsManager.CurrentIsland!.GridObjectCollection.Buildings);
        Assert.Equal(BuildingState.Constructing, tower.State);

        town.Pass(70);
        town.Frames(10);
        town.Click(tower);
        Assert.Equal(BuildingState.Normal, tower.State);
        town.Picture("event-island-tower");
    }
}
