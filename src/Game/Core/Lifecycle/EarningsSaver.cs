using Harborside.Game.Economy;

namespace Harborside.Game.Core;

/// <summary>
/// Requests a save whenever the player has received something valuable, so that it isn't lost in a crash. <see cref="AutoSaver"/> then
/// saves the game.
/// </summary>
internal static class EarningsSaver
{
    public static void Subscribe(Game game)
    {
        game.RewardDistributor.PendingRewardAddedEvent += game.SaveSoon;
        game.Ads.AdProviderPool.VideoRewardedEvent += game.SaveSoon;
        game.XPLevel.LevelTracker.ValueChangedEvent += (_, _) => game.SaveSoon();
        game.Balance.CurrenciesEarnedEvent += (_, reason) =>
        {
            // Frequent income, such as profit, is only saved at the regular intervals.
            if (!reason.IsEverydayIncome())
                game.SaveSoon();
        };
    }
}
