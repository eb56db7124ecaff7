using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.World;

namespace Harborside.Game.Tests.CityLife;

public sealed class CityAdvisorTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData(95, 100, 100, BuildingType.Community | BuildingType.AllDecorations, "Too few smiles. *")]
    [InlineData(96, 100, 100, BuildingType.None, "Beds, jobs, smiles: all ticked. *")]
    [InlineData(2000, 1120, 20, BuildingType.Commercial, "We need 1,100 more jobs. *")]
    [InlineData(2000, 100, 101, BuildingType.Residential, "We need 1 more bed for all the jobs. *")]
    [InlineData(101, 100, 100, BuildingType.Residential, "It is so nice here that people want to stay. *")]
    public void Advice_is_about_the_most_urgent_need(int happiness, int housing, int jobs, BuildingType types, string text)
    {
        var state = _world.Economy.State;
        state.AddGlobalHappiness(happiness - state.GlobalHappiness.Value);
        state.AddGlobalHousing(housing);
        state.AddGlobalJobs(jobs);
        _world.Home.CityAdvisor.GenerateAdvice()!.ShowAdvice();
        var advice = Assert.IsType<GenericPopupRequest>(_world.Economy.Popups.TopPopupRequest);
        Assert.StartsWith(text.TrimEnd('*'), advice.Body!.Text!.Translate());
        if (types == BuildingType.None)
            return;

        advice.LeftButton!.Action!();
        var offer = Assert.IsType<PurchaseBuildingPopupRequest>(_world.Economy.Popups.TopPopupRequest);
        var building = Assert.IsType<BuildingProperties>(offer.BuildingProperties, exactMatch: false);
        Assert.True(types.Contains(building.BuildingType));
        Assert.True(building.IsUnlocked(_world.Level.Level));
        Assert.Contains(building.LocalizedName.Translate(), advice.Body.Text!.Translate());
        Assert.Same(offer.BuildingImageData, Assert.IsType<BuildingIconSettings>(advice.IconSettings).BuildingImageData);
    }

    [Fact]
    public void City_advisor_never_recommends_rare_decorations_which_must_be_dug_up()
    {
        var game = new Model().StartGame();
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(30)), CurrenciesEarnedReason.UnitTest);
        game.Balance.EarnCurrencies(Currency.ShovelCurrency(9000), CurrenciesEarnedReason.UnitTest);
        game.GameState.AddGlobalHousing(100_000);
        for (var walk = 0; walk < 300; walk++)
        {
            game.IslandsManager.Islands[0].CityAdvisor.GenerateAdvice()!.ShowAdvice();
            var advice = Assert.IsType<GenericPopupRequest>(game.PopupManager.TopPopupRequest);
            advice.LeftButton!.Action!();
            game.PopupManager.ClosePopup(advice);
            var offer = Assert.IsType<PurchaseBuildingPopupRequest>(game.PopupManager.TopPopupRequest);
            Assert.IsNotType<RareDecorationBuildingProperties>(offer.BuildingProperties);
            game.PopupManager.ClosePopup(offer);
        }
    }
}
