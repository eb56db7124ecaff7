using Harborside.Game.Economy;

namespace Harborside.Game.Core;

/// <summary>Has the game saved whenever the player has got something, so no crash takes it back. The <see cref="AutoSaver"/> does it.</summary>
internal static class EarningsSaver
{
    // It comes all the time, and the usual saves are enough for it.
    private static readonly HashSet<CurrenciesEarnedReason> EverydayIncome =
    [
        CurrenciesEarnedReason.BuildingCollect, CurrenciesEarnedReason.EventIsland_BuildingCollect, CurrenciesEarnedReason.BuildingConstruction,
        CurrenciesEarnedReason.BuildingUpgrade, CurrenciesEarnedReason.WalkerBalloon,
    ];

    public static void Watch(Game game)
    {
        game.RewardDistributor.PendingRewardAddedEvent += game.SaveSoon;
        game.Ads.AdProviderPool.FilmPaidEvent += game.SaveSoon;
        game.XPLevel.LevelTracker.ValueChangedEvent += (_, _) => game.SaveSoon();
        game.Balance.CurrenciesEarnedEvent += (_, reason) =>
        {
            if (!EverydayIncome.Contains(reason))
                game.SaveSoon();
        };
    }
}
