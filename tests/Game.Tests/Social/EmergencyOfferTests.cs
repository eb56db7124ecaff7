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
        using var town = new Town(hasServer: true);
        var emergencies = town.Game.Get<FriendEmergenciesManager>();
        town.Game.GameServer.TavrinServer.AuthenticationController.SetSocialAuthenticationAllowed(true);
        for (var level = 2; level <= 3; level++)
        {
            town.Game.Balance.EarnCurrencies(new Currencies("XP", town.Game.XPLevel.GetRemainingXpUntilLevelUp()), CurrenciesEarnedReason.Unknown);
            town.Game.XPLevel.EarnLevelUpReward(level, () => { });
        }

        PlayUntil(() =>
        {
            town.Pass(5);
            return emergencies.ManagerState is FriendEmergenciesManager.State.Prepared;
        });
        ClosePopups();
        town.Frames(60);
        town.Picture("emergency-offer");
        var ignore = town.Find<HUDFriendEmergencyButtonView>().IgnoreButton;
        town.Click(ignore);
        Assert.False(ignore.Object.IsActiveInScene);
        Assert.Equal(FriendEmergenciesManager.State.Prepared, emergencies.ManagerState);
        while (!town.Game.IslandsManager.IsVisiting)
        {
            ClosePopups();
            town.Click(town.Find<HUDFriendEmergencyButtonView>().Button);
        }
        PlayUntil(() => town.FindAll<FriendEmergenciesIntroPopup>().Any());
        town.Frames(120);
        town.Picture("emergency-intro");
        var speaker = town.Find<EmergencySpeaker>();
        town.Click(speaker.Button);
        town.Picture("emergency-task");
        town.Click(speaker.Button);
        town.Frames(120);
        town.Picture("emergency-play");
        foreach (var fire in ((BurningBuildingsEvent)emergencies.ActiveEvent!).Fires)
        {
            for (var bucket = 0; bucket < fire.Target; bucket++)
                fire.AddProgress();
        }

        PlayUntil(() => town.FindAll<FriendEmergenciesOutroPopup>().Any());
        town.Frames(150);
        town.Picture("emergency-thanks");
        var points = town.Game.Balance.GetValue(CurrencyType.FriendPoint);
        town.Click(town.Find<EmergencySpeaker>().Button);
        town.Frames(60);
        town.Picture("emergency-reward");
        town.Click(town.Find<ReceiveRewardPopup>().CollectButton);
        town.Frames(60);
        Assert.True(town.Game.Balance.GetValue(CurrencyType.FriendPoint) > points);
        town.Picture("emergency-after");

        void ClosePopups()
        {
            town.Game.Get<TutorialManager>().QuitTutorial();
            while (town.Game.PopupManager.TopPopupRequest is { } request)
            {
                town.Game.PopupManager.ClosePopup(request);
                town.Frames(30);
            }
        }

        void PlayUntil(Func<bool> condition) => Patience.Await(condition, () => town.Frames());
    }
}
