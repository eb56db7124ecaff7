using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.Tests.World;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Social;

public sealed class VisitAfterLevelUpTests
{
    /// <summary>The visit begins while the level bar still celebrates the levels.</summary>
    [Fact]
    public void Visitor_who_has_just_reached_two_levels_can_open_the_settings()
    {
        using var driver = new GameDriver();
        for (var turn = 0; turn < 8; turn++, driver.Frames(60))
        {
            driver.Game.TutorialManager.QuitTutorial();
            driver.Game.PopupManager.CloseAllPopups(instant: true);
        }
        var game = driver.Game;
        game.Balance.EarnCurrencies(
            Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(game.XPLevel.Level + 2) - game.XPLevel.CurrentXP), CurrenciesEarnedReason.UnitTest);
        driver.Frames(60);
        game.PopupManager.CloseAllPopups();
        game.SocialFeaturesManager.VisitingModule.StartVisiting(Friend.DummyProfile.UserId);
        for (var turn = 0; turn < 12; turn++, driver.Frames(60))
        {
            if (driver.FindAll<LevelUpPopup>().FirstOrDefault() is { IsOpened: true } popup)
                popup.Object.GetInChildren<QVBButton>().First(button => button.IsLive && button.Texts.Count > 0).Click();
        }
        Assert.True(game.IslandsManager.IsVisiting);
        driver.Click(driver.Find<HUDSettingsButton>());
        Assert.True(game.PopupManager.IsShowingPopup);
    }
}
