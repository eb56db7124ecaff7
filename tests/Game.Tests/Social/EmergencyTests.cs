using Harborside.Game.Economy;
using Harborside.Game.Social;
using Harborside.Game.Tests.Backend;
using Harborside.Game.Tests.Tutorial;
using static Harborside.Game.Social.FriendEmergenciesManager;

namespace Harborside.Game.Tests.Social;

/// <summary>Helping Wilma, who is everybody's friend and leaves kettles on.</summary>
public sealed class EmergencyTests : IDisposable
{
    private readonly ServedPlayers _players = new();

    private static Harborside.Game.Core.Game Game => ServedPlayers.Model.Game!;

    private static FriendEmergenciesManager Emergencies => Game.Get<FriendEmergenciesManager>();

    public void Dispose() => _players.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(int.MaxValue)]
    public void Every_fire_that_is_out_is_paid_once(int firesToPutOut)
    {
        BeginFires();
        var (fires, points) = (((BurningBuildingsEvent)Emergencies.ActiveEvent!).Fires, Game.Balance.GetValue(CurrencyType.FriendPoint));
        Assert.InRange(fires.Count, 3, 6);
        foreach (var fire in fires.Take(firesToPutOut))
        {
            for (var bucket = 0; bucket < fire.Target; bucket++)
                fire.AddProgress();
        }
        if (firesToPutOut < fires.Count)
            _players.Pass(61);
        var outro = Answer<FriendEmergenciesOutroPopupRequest>(request => request.OnFinished());
        Assert.Equal(2 * Math.Min(firesToPutOut, fires.Count), outro.Rewards.GetValue(CurrencyType.FriendPoint));
        var reward = Answer<ReceiveRewardPopupRequest>(request => request.OnCollect!(request.Reward));
        Assert.Equal(outro.Rewards + outro.SocialRewards, reward.Reward.Currencies);
        Assert.Equal(State.Cooldown, Emergencies.ManagerState);
        Assert.False(Game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>());
    }

    private void BeginFires()
    {
        _players.StartOn("desktop");
        TestTutorials.SkipBeginning(Game);
        _players.SignUp("Amelie");
        Game.Balance.EarnCurrencies(new Currencies("XP", Game.XPLevel.GetRemainingXpUntilLevelUp()), CurrenciesEarnedReason.Unknown);
        Game.XPLevel.EarnLevelUpReward(2, () => { });
        _players.PlayUntil(() =>
        {
            _players.Pass(5);
            return Emergencies.ManagerState is State.Prepared;
        });
        Assert.Equal("Wilma Oats", Emergencies.PreparedVisitingData!.Profile.DisplayName);
        Emergencies.VisitPreparedIsland();
        Answer<FriendEmergenciesIntroPopupRequest>(request => request.OnFinished());
        Assert.Equal(BaseFriendEmergencyEvent.EventState.Playing, Emergencies.ActiveEvent!.CurrentState);
    }

    private T Answer<T>(Action<T> answer)
        where T : Harborside.Game.Popups.PopupRequest
    {
        _players.PlayUntil(() => Game.PopupManager.TopPopupRequest is T);
        var request = (T)Game.PopupManager.TopPopupRequest!;
        Game.PopupManager.ClosePopup(request);
        answer(request);
        return request;
    }
}
