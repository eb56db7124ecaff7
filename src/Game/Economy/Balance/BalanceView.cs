using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Plays a sound when the player pays.</summary>
public sealed class BalanceView : Component, IGameView
{
    private BalanceView(Balance balance) =>
        Listen(OnCurrenciesSpent, on => balance.CurrenciesSpentEvent += on, on => balance.CurrenciesSpentEvent -= on);

    public static int Order => 0;

    public static void Add(GameStage stage) => stage.World.Add(new BalanceView(stage.Game.Balance));

    private static void OnCurrenciesSpent(Currencies cost) => AudioManager.PlayClip(Clip.CoinsCashSpent);
}
