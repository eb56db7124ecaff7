using Harborside.Game.Economy;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Popups;

namespace Harborside.Game.Tests.Economy;

[Collection("Window")]
public sealed class CraneHirePopupTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_has_no_free_crane_hires_one_or_waits(bool hires)
    {
        using var stage = new PopupStage();
        var game = stage.Model.Game!;
        var (answers, refusals) = (new List<Currency>(), 0);
        game.CraneManager.CraneHireCanceledEvent += () => refusals++;
        game.CraneManager.CheckCraneAvailable(answers.Add, onCancel: null, requiredCranes: 9);
        stage.Look.Frames(20);
        var popup = Assert.IsType<CraneHireBuyPopup>(stage.View.TopPopup);
        stage.Look.Press(hires ? popup.HireButton : popup.WaitButton);
        Assert.Equal(hires ? [game.Properties.CranesProperties.HireCost] : [], answers);
        Assert.Equal(hires ? 0 : 1, refusals);
        Assert.False(stage.Popups.IsShowingPopup);
    }
}
