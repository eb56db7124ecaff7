using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Tests.World;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

public sealed class LevelSignClickTests
{
    [Fact]
    public void Shop_can_be_clicked_above_its_level_sign_and_on_it()
    {
        using var driver = new GameDriver();
        var (game, island) = (driver.Game, driver.Island);
        for (var u = 32; u < 45; u++)
            island.PlaceRoad(game.Properties.BuildingPropertiesList.RoadProperties, new GridIndex(u, 40), [new RoadLayer(RoadType.Road, Direction.All)]);
        var cafe = (CommercialBuilding)driver.Open("cornerCafe", 38, 41);
        driver.Open("cottage", 36, 41);
        driver.Open("cottage", 35, 41);
        game.Balance.EarnCurrencies(cafe.InstantUpgradePrice, CurrenciesEarnedReason.UnitTest);
        cafe.StartUpgrade(cafe.InstantUpgradePrice, instant: true);

        // The signs appear at level 10.
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(10)), CurrenciesEarnedReason.Unknown);
        for (var next = 2; next <= 10; next++)
            game.XPLevel.EarnLevelUpReward(next, () => { });
        for (var minute = 0; minute < 10 && cafe.ProfitCollectBehaviour == null; minute++)
        {
            driver.Pass(60);
            driver.Frames();
        }
        driver.CloseInterruptions();
        Assert.NotNull(cafe.ProfitCollectBehaviour);

        var view = (BuildingView)driver.View.CurrentIslandView!.IsometricGridView.GetGridObjectView(cafe)!;
        var sign = view.Object.GetInChildren<UpgradeSign>().Single().SpriteRenderer.Bounds;
        var above = new Vector2(sign.Centre.X, sign.Top + 10);
        Assert.True(view.Collider.IsHit(above));
        driver.Click(driver.Camera.CameraToOperate.WorldToScreen(new Vector3(above, 0)));
        Assert.Null(cafe.ProfitCollectBehaviour);

        // The part of the sign that is beside the picture of the shop.
        var edge = Enumerable.Range(0, 40).Select(step => new Vector2(sign.X + 2, sign.Y + (step * sign.Height / 40)))
            .First(point => !view.Collider.IsHit(point));
        driver.Click(driver.Camera.CameraToOperate.WorldToScreen(new Vector3(edge, 0)));
        Assert.Equal(cafe, (game.PopupManager.TopPopupRequest as BuildingPopupRequest)?.Building);

        // The magnifying glass hides the buildings, so that nothing of them can be clicked.
        IsometricGridView.TilesHidden = true;
        Assert.DoesNotContain(view.Object.GetInChildren<Collider>(), collider => collider.IsEnabled);
    }
}
