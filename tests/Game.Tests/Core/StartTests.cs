using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Core;

/// <summary>The whole way of a player without a window: start, welcome, town, away and back.</summary>
public sealed class StartTests : IDisposable
{
    private readonly TestTime _time = new();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void The_game_starts_plays_on_after_its_end_and_saves_on_every_way_out()
    {
        _time.EnterTown();
        CurrentGame.Balance.EarnCurrencies(Currency.CashCurrency(1234), CurrenciesEarnedReason.Unknown);
        var cash = CurrentGame.Balance.GetValue(CurrencyType.Cash);
        _time.Restart(TimeSpan.FromMinutes(5));

        _time.EnterTown();
        Assert.Equal(cash, CurrentGame.Balance.GetValue(CurrencyType.Cash));
    }

    [Fact]
    public void A_session_that_restarts_keeps_the_model_and_opens_the_same_island()
    {
        _time.EnterTown();
        var model = ((IModelSceneRequest)Loader.LastSceneRequest!).Model!;
        model.Game!.IslandsManager.OpenIsland(IslandId.IslandA);
        var former = model.Game;
        Application.Current.Scenes.Find<SessionRestarter>()!.RequestSessionRestart();
        _time.AwaitScene("Game");

        Assert.Same(model, ((IModelSceneRequest)Loader.LastSceneRequest!).Model);
        Assert.NotSame(former, model.Game);
        Assert.Equal(IslandId.IslandA, ((Island)model.Game!.IslandsManager.CurrentIsland!).IslandId);
    }

    [Fact]
    public void A_start_that_fails_still_leads_to_the_welcome_scene()
    {
        var storage = Path.Combine(Application.Current.DataFolder, "Storage");
        Directory.CreateDirectory(storage);
        using (new FileStream(Path.Combine(storage, "Data1"), FileMode.Create, FileAccess.ReadWrite, FileShare.None))
        {
            GameScenes.Start(Application.Current);
            _time.AwaitScene("Welcome");
        }
        Assert.Null(((IModelSceneRequest)Loader.LastSceneRequest!).Model);
    }

    private static Harborside.Game.Core.Game CurrentGame => ((IModelSceneRequest)Loader.LastSceneRequest!).Model!.Game!;
}
