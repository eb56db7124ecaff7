using Harborside.Game.Economy;

namespace Harborside.Simulator;

/// <summary>
/// Simulates a sensible player with a certain habit, and the events of a year. What every honest player gets must not depend on the habit.
/// </summary>
public sealed class HabitSimulation(SimulatedGame game, Habit habit)
{
    /// <summary>A Monday after the holidays, so that the simulation doesn't begin with their events.</summary>
    public static readonly DateTime Start = new(2027, 1, 11, 18, 0, 0, DateTimeKind.Utc);

    private const int LongVisitMinutes = 100;

    // Players often open some popup, and get news when they close it.
    private const int StepsBetweenPopups = 6;

    private static readonly TimeSpan FirstEvening = TimeSpan.FromHours(1);

    private readonly SensiblePlayer _player = new(game, new ActionLog());

    public HabitReport Run(int days)
    {
        var report = new HabitReport(game, habit);
        Play(report, FirstEvening);
        for (var day = Start.Date.AddDays(1); day < Start.Date.AddDays(days); day = day.AddDays(1))
        {
            if (!habit.ComesOn(day))
                continue;
            foreach (var hour in habit.Hours)
            {
                var pause = day.AddHours(hour) - game.Now;
                if (habit.Quits)
                    game.Quit(pause);
                else
                    game.Leave(pause);
                Play(report, TimeSpan.FromMinutes(habit.Minutes));
            }
        }
        return report;
    }

    private void Play(HabitReport report, TimeSpan length)
    {
        report.BeginVisit();
        var pace = TimeSpan.FromSeconds(length.TotalMinutes > LongVisitMinutes ? 20 : 5);
        for (var (step, end) = (1, game.Now + length); game.Now < end; step++)
        {
            game.Advance(pace);
            report.Look();
            _player.Act();
            if (step % StepsBetweenPopups == 0)
                game.Session.PopupManager.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Residential));
        }
    }
}
