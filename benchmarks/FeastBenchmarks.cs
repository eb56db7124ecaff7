using System.Diagnostics;
using Harborside.Engine;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;

namespace Harborside.Benchmarks;

/// <summary>Whole frames of what covers the town, until the card has finished them. What counts is the second that other programs disturbed least.</summary>
public static class FeastBenchmarks
{
    private const int Seconds = 4;

    // Until the popup has come.
    private const int Opening = 60;

    /// <summary>Milliseconds of a frame while the fortune wheel turns.</summary>
    public static double TurnWheel() => Time(
        game => game.PopupManager.RequestSinglePopup(new WheelOfFortunePopupRequest()),
        application => application.Scenes.Find<WheelOfFortunePopup>()!.NormalSpinButton.Button.Click());

    /// <summary>The same while a chest stands in its light.</summary>
    public static double ShowChest() => Time(
        game => game.Balance.EarnCurrencies(new Currency(CurrencyType.DiamondTreasureChest, 1), CurrenciesEarnedReason.Unknown), _ => { });

    private static double Time(Action<Game.Core.Game> open, Action<Application> begin)
    {
        using var city = FullTown.Create();
        GameScreen.Show(city);
        city.Game.PopupManager.CloseAllPopups(instant: true);
        city.Game.Balance.EarnCurrencies(new Currency(CurrencyType.Token, 3), CurrenciesEarnedReason.Unknown);
        open(city.Game);
        for (var frame = 0; frame < Opening; frame++)
            Play(city);
        begin(city.Application);
        var medians = Enumerable.Range(0, Seconds).Select(_ => Enumerable.Range(0, 60).Select(_ => Play(city)).Order().ElementAt(30)).ToList();
        if (Environment.GetEnvironmentVariable("HARBORSIDE_PICTURES") is { } folder)
            File.WriteAllBytes(Path.Combine(folder, $"feast-{open.Method.Name}.png"), city.Application.ReadScreen().ToPng());
        return medians.Min();
    }

    private static double Play(GrownCity city)
    {
        var start = Stopwatch.GetTimestamp();
        city.Pass(TimeSpan.FromSeconds(1 / 60.0));
        city.Application.Window!.Card.GL.Finish();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
