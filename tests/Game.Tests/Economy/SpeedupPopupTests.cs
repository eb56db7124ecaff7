using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Tests.Popups;

namespace Harborside.Game.Tests.Economy;

public sealed class SpeedupPopupTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Speedup_popup_closes_when_the_player_pays_or_the_construction_ends(bool pays)
    {
        using var stage = new PopupStage();
        var (building, balance) = (stage.Place("bakery", isFinished: false), stage.Model.Game!.Balance);
        var gold = balance.GetValue(CurrencyType.Gold);
        var closings = 0;
        stage.Popups.PopupClosedEvent += (_, _) => closings++;
        building.OnPressed();
        stage.Window.Frames(40);
        var popup = Assert.IsType<SpeedupPopup>(stage.View.TopPopup);
        var cost = building.ConstructionUpspeedableProcess!.UpspeedCost.Value;
        if (pays)
            stage.Window.Press(popup.ProcessView.SpeedupButton);
        else
            stage.Window.Frames(2, building.ConstructionTimeLeft);
        stage.Window.Frames(2);
        Assert.False(stage.Popups.IsShowingPopup);
        stage.Window.Frames(20);
        Assert.Equal(1, closings);
        Assert.Equal(BuildingState.WaitingForConstructionFinish, building.State);
        Assert.Equal(pays ? gold - cost : gold, balance.GetValue(CurrencyType.Gold));
    }

    [Fact]
    public void Video_halves_a_long_wait_and_its_button_is_replaced_when_little_time_is_left()
    {
        using var stage = new PopupStage(changes: "videoAds2.unlockSeconds = 0");
        var building = stage.Place("villa", isFinished: false);
        building.OnPressed();
        stage.Window.Frames(20);
        var before = building.ConstructionTimeLeft;
        var view = Assert.IsType<SpeedupPopup>(stage.View.TopPopup).ProcessView;
        Assert.Equal((true, false), (view.WatchVideoButton.Button.IsLive, view.CancelButton!.Object.IsActive));
        view.WatchVideoButton.Button.Click();
        stage.Window.Frames(600);
        Assert.InRange(building.ConstructionTimeLeft, (before / 2) - 10, before / 2);

        stage.Window.Frames(2, seconds: (building.ConstructionTimeLeft - 40) / 2);
        stage.Window.Show("speedup-end");
        Assert.Equal((false, true), (view.WatchVideoButton.Button.IsLive, view.CancelButton.Object.IsActive));
    }
}
