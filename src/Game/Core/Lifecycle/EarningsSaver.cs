using Harborside.Game.Economy;

namespace Harborside.Game.Core;

/// <summary>Has the game saved whenever the player has got something, so no crash takes it back. The <see cref="AutoSaver"/> does it.</summary>
internal static class EarningsSaver
{
    public static void Watch(Game game)
    {
        game.RewardDistributor.PendingRewardAddedEvent += game.SaveSoon;
        game.Ads.AdProviderPool.FilmPaidEvent += game.SaveSoon;
        game.XPLevel.LevelTracker.ValueChangedEvent += (_, _) => game.SaveSoon();
        game.Balance.CurrenciesEarnedEvent += (_, reason) =>
        {
            // The usual saves are enough for what comes all the time.
            if (!reason.IsEverydayIncome())
                game.SaveSoon();
        };
    }
}
