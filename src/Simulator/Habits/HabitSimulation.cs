namespace Harborside.Simulator;

/// <summary>
/// Simulates a sensible player with a certain habit, and the events of a year. What every honest player gets must not depend on the habit.
/// </summary>
public sealed class HabitSimulation(SimulatedGame game, Habit habit)
{
    /// <summary>A Monday after the holidays, so that the simulation doesn't begin with their events.</summary>
    public static readonly DateTime Start = new(2027, 1, 11, 18, 0, 0, DateTimeKind.Utc);

    private const int LongVisitMinutes = 100;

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
        for (var end = game.Now + length; game.Now < end;)
        {
            game.Advance(pace);
            report.Look();
            _player.Act();
        }
    }
}
