namespace Harborside.Simulator;

/// <summary>When a simulated player plays, and for how long. The first evening always lasts an hour.</summary>
/// <param name="Hours">The hours of each day on which the player comes, in UTC.</param>
/// <param name="Minutes">The length of each visit.</param>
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

    /// <summary>Whether the player quits the game after a visit, or leaves it running behind other windows.</summary>
    public bool Quits { get; private init; } = true;

    public static Habit? Find(string name) => All.FirstOrDefault(habit => habit.Name == name);
}
