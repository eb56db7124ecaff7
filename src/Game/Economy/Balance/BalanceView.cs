using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Lets the player hear that something was paid.</summary>
public sealed class BalanceView(Balance balance) : Component, IGameView
{
    public static int Order => 0;

    public static void Add(GameStage stage) => stage.World.Add(new BalanceView(stage.Game.Balance));

    protected override void OnCreated() => balance.CurrenciesSpentEvent += OnCurrenciesSpent;

    protected override void OnDestroyed() => balance.CurrenciesSpentEvent -= OnCurrenciesSpent;

    private static void OnCurrenciesSpent(Currencies cost) => AudioManager.PlayClip(Clip.CoinsCashSpent);
}
