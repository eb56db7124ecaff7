using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.Tests.World;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>In front of a popup, the advisor covers neither the button that closes it nor what the hand points to.</summary>
public sealed class TutorialCoverTests
{
    [Theory]
    [InlineData(1920, 1080, CurrencyType.SilverKey)]
    [InlineData(1920, 1080, CurrencyType.GoldKey)]
    [InlineData(1920, 1080, CurrencyType.DiamondKey)]
    [InlineData(1024, 768, CurrencyType.SilverKey)]
    [InlineData(1024, 768, CurrencyType.GoldKey)]
    [InlineData(1024, 768, CurrencyType.DiamondKey)]
    [InlineData(854, 480, CurrencyType.SilverKey)]
    [InlineData(854, 480, CurrencyType.GoldKey)]
    [InlineData(854, 480, CurrencyType.DiamondKey)]
    public void Chest_tutorial_covers_neither_the_close_button_nor_the_hand(int width, int height, CurrencyType keys)
    {
        using var driver = new GameDriver(width, height);
        driver.CloseInterruptions();
        driver.Game.Balance.EarnCurrencies(new Currency(keys, 300), CurrenciesEarnedReason.UnitTest);
        Start<PaidTreasureChestTutorial>(driver);
        foreach (var tab in (ShopMenuTabs[])[ShopMenuTabs.Gold, ShopMenuTabs.Chests])
        {
            driver.Game.PopupManager.RequestSinglePopup(new ShopPopupRequest(tab));
            driver.Frames(150);
            driver.Picture($"chests-{width}-{keys}-{tab}");
            AssertNothingCovered(driver);
            driver.Game.PopupManager.CloseAllPopups();
            driver.Frames(30);
        }
    }

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1024, 768)]
    [InlineData(854, 480)]
    public void Warehouse_tutorial_covers_neither_the_close_button_nor_the_hand(int width, int height)
    {
        using var driver = new GameDriver(width, height);
        driver.CloseInterruptions();
        driver.Game.Place("cottage");
        var tutorial = Start<BigWarehouseTutorial>(driver);
        driver.Game.PopupManager.RequestSinglePopup(new BuildingWarehousePopupRequest());
        for (var step = 0; step < 3; step++)
        {
            driver.Frames(150);
            driver.Picture($"warehouse-{width}-{step}");
            AssertNothingCovered(driver);
            tutorial.TextDismissed();
        }
    }

    private static T Start<T>(GameDriver driver)
        where T : class, ITutorial
    {
        var tutorials = driver.Game.TutorialManager;
        while (tutorials.HasActiveTutorial)
            tutorials.QuitTutorial();
        var tutorial = tutorials.All.OfType<T>().Single();
        tutorials.Start(tutorial);
        driver.Frames(60);
        return tutorial;
    }

    private static void AssertNothingCovered(GameDriver driver)
    {
        var advisor = Assert.Single(driver.FindAll<TutorialAdvisorView>());
        var picture = advisor.AdvisorImage.Object.Rect.GetWorldRect();
        Rect[] covers = [advisor.SpeechBalloon.Object.Rect.GetWorldRect(), picture.Grow(-0.3f * picture.Width)];
        Component?[] essential =
        [
            driver.FindAll<PopupFrame>().Single().CloseButton,
            .. driver.FindAll<TutorialHand>(),
        ];
        Assert.All(essential, part => Assert.DoesNotContain(covers, cover => cover.Overlaps(part!.Object.Rect.GetWorldRect())));
    }
}
