namespace Harborside.Simulator;

/// <summary>When somebody plays, and for how long. The first evening is an hour for everybody.</summary>
/// <param name="Hours">Of each day on which he comes, in UTC.</param>
/// <param name="Minutes">How long he stays.</param>
public sealed record Habit(string Name, double[] Hours, double Minutes)
{
    public static IReadOnlyList<Habit> All { get; } =
    [
        new("glance", [18], 3),
        new("teabreak", [18], 8),
        new("quarter", [18], 15),
        new("commute", [8, 19], 4),
        new("evening", [18], 60),
        new("midnight", [23.75], 30),
        new("workday", [9], 480),
        new("weekends", [14], 90) { ComesOn = static day => day.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday },
        new("sundays", [14], 90) { ComesOn = static day => day.DayOfWeek is DayOfWeek.Sunday },
        new("fortnight", [18], 60) { ComesOn = static day => day.DayOfYear % 14 == 0 },
        new("minimised", [.. Enumerable.Range(8, 14)], 2) { Quits = false },
    ];

    public Func<DateTime, bool> ComesOn { get; private init; } = static _ => true;

    /// <summary>Whether he ends the game when he goes, or leaves it behind other windows.</summary>
    public bool Quits { get; private init; } = true;

    public static Habit? Find(string name) => All.FirstOrDefault(habit => habit.Name == name);
}
