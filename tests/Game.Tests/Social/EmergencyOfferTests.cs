using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.Social;
using Harborside.Game.Tests.World;
using Harborside.Game.Tutorial;

namespace Harborside.Game.Tests.Social;

/// <summary>Plays an emergency of a friend with the mouse, from the call for help in the HUD to the reward.</summary>
public sealed class EmergencyOfferTests
{
    [Fact]
    public void Player_who_accepts_a_call_for_help_gets_friend_points()
    {
        using var driver = new GameDriver(hasServer: true);
        var emergencies = driver.Game.FriendEmergenciesManager;
        driver.Game.GameServer.TavrinServer.AuthenticationController.SetSocialAuthenticationAllowed(true);
        for (var level = 2; level <= 3; level++)
        {
            driver.Game.Balance.EarnCurrencies(new Currencies("XP", driver.Game.XPLevel.GetRemainingXpUntilLevelUp()), CurrenciesEarnedReason.Unknown);
            driver.Game.XPLevel.EarnLevelUpReward(level, () => { });
        }

        PlayUntil(() =>
        {
            driver.Pass(5);
            return emergencies.ManagerState is FriendEmergenciesManager.State.Prepared;
        });
        ClosePopups();
        driver.Frames(60);
        driver.Picture("emergency-offer");
        var offer = driver.Find<HUDFriendEmergencyButtonView>();
        var ignore = offer.IgnoreButton;

        // The text is a part of the button too.
        driver.Move(driver.PointOn(ignore) - new Vector2(80, 0));
        driver.Frames();
        Assert.Equal(ControlState.Hovered, offer.Button.State);
        driver.Click(ignore);
        Assert.False(ignore.Object.IsActiveInScene);
        Assert.Equal(FriendEmergenciesManager.State.Prepared, emergencies.ManagerState);
        while (!driver.Game.IslandsManager.IsVisiting)
        {
            ClosePopups();
            driver.Click(driver.Find<HUDFriendEmergencyButtonView>().Button);
        }
        PlayUntil(() => driver.FindAll<FriendEmergenciesIntroView>().Any());
        driver.Frames(120);
        driver.Picture("emergency-intro");
        var speaker = driver.Find<FriendEmergenciesBalloonView>();
        driver.Click(speaker.Button);
        driver.Picture("emergency-task");
        driver.Click(speaker.Button);
        driver.Frames(120);
        driver.Picture("emergency-play");
        foreach (var fire in ((BurningBuildingsEvent)emergencies.ActiveEvent!).Fires)
        {
            for (var bucket = 0; bucket < fire.Target; bucket++)
                fire.AddProgress();
        }

        PlayUntil(() => driver.FindAll<FriendEmergenciesOutroView>().Any());
        driver.Frames(150);
        driver.Picture("emergency-thanks");
        var points = driver.Game.Balance.GetValue(CurrencyType.FriendPoint);
        driver.Click(driver.Find<FriendEmergenciesBalloonView>().Button);
        driver.Frames(60);
        driver.Picture("emergency-reward");
        driver.Click(driver.Find<ReceiveRewardPopup>().CollectButton);
        driver.Frames(60);
        Assert.True(driver.Game.Balance.GetValue(CurrencyType.FriendPoint) > points);
        driver.Picture("emergency-after");

        void ClosePopups()
        {
            driver.Game.TutorialManager.QuitTutorial();
            while (driver.Game.PopupManager.TopPopupRequest is { } request)
            {
                driver.Game.PopupManager.ClosePopup(request);
                driver.Frames(30);
            }
        }

        void PlayUntil(Func<bool> condition) => Polling.Until(condition, () => driver.Frames());
    }
}
