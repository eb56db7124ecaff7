using System.Diagnostics;
using Harborside.Engine;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;

namespace Harborside.Benchmarks;

/// <summary>
/// Measures whole frames of celebrations that cover the town, until the GPU has finished them. Of several seconds, the one that other
/// programs disturbed least counts.
/// </summary>
public static class CelebrationBenchmarks
{
    private const int Seconds = 4;

    // The number of frames until the popup is open.
    private const int OpeningFrames = 60;

    /// <summary>Milliseconds of a frame while the wheel of fortune turns.</summary>
    public static double TurnWheel() => Time(
        game => game.PopupManager.RequestSinglePopup(new WheelOfFortunePopupRequest()),
        application => application.Scenes.Find<WheelOfFortunePopup>()!.NormalSpinButton.Button.Click());

    /// <summary>Milliseconds of a frame while a treasure chest is shown.</summary>
    public static double ShowChest() => Time(
        game => game.Balance.EarnCurrencies(new Currency(CurrencyType.DiamondTreasureChest, 1), CurrenciesEarnedReason.Unknown), _ => { });

    private static double Time(Action<Game.Game> open, Action<Application> begin)
    {
        using var city = FullTown.Create();
        GameScreen.Show(city);
        city.Game.PopupManager.CloseAllPopups(instant: true);
        city.Game.Balance.EarnCurrencies(new Currency(CurrencyType.Token, 3), CurrenciesEarnedReason.Unknown);
        open(city.Game);
        for (var frame = 0; frame < OpeningFrames; frame++)
            Play(city);
        begin(city.Application);
        var medians = Enumerable.Range(0, Seconds).Select(_ => Enumerable.Range(0, 60).Select(_ => Play(city)).Order().ElementAt(30)).ToList();
        if (Environment.GetEnvironmentVariable("HARBORSIDE_PICTURES") is { } folder)
            File.WriteAllBytes(Path.Combine(folder, $"celebration-{open.Method.Name}.png"), city.Application.ReadScreen().ToPng());
        return medians.Min();
    }

    private static double Play(GrownCity city)
    {
        var start = Stopwatch.GetTimestamp();
        city.Advance(TimeSpan.FromSeconds(1 / 60.0));
        city.Application.Window!.GraphicsDevice.GL.Finish();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
