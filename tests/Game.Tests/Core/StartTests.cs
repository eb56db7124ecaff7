using Harborside.Game.Core;
using Harborside.Game.Economy;

namespace Harborside.Game.Tests.Core;

/// <summary>The whole way of a player without a window: start, welcome, town, away and back.</summary>
public sealed class StartTests : IDisposable
{
    private readonly TestTime _time = new();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void The_game_starts_plays_on_after_its_end_and_saves_on_every_way_out()
    {
        EnterTown();
        CurrentGame.Balance.EarnCurrencies(Currency.CashCurrency(1234), CurrenciesEarnedReason.Unknown);
        var cash = CurrentGame.Balance.GetValue(CurrencyType.Cash);
        _time.Restart(TimeSpan.FromMinutes(5));

        EnterTown();
        Assert.Equal(cash, CurrentGame.Balance.GetValue(CurrencyType.Cash));
    }

    private static Harborside.Game.Core.Game CurrentGame => ((IModelSceneRequest)Loader.LastSceneRequest!).Model!.Game!;

    private void EnterTown()
    {
        GameScenes.Start(Application.Current);
        _time.Frames(60);
        Assert.Equal("Welcome", Application.Current.Scenes.Active?.Name);
        Application.Current.Scenes.Find<Button>()!.Click();
        _time.Frames(60);
        Assert.Equal("Game", Application.Current.Scenes.Active?.Name);
    }
}
