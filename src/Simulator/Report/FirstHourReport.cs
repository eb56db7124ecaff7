using Harborside.Game.Economy;

namespace Harborside.Simulator;

/// <summary>Reports the first hour minute by minute: what the player did, and how long all cranes were busy.</summary>
public sealed class FirstHourReport(SimulatedGame game, ActionLog log)
{
    private static readonly TimeSpan Minute = TimeSpan.FromMinutes(1);

    private readonly DateTime _start = game.Now;
    private readonly List<string> _lines = [];
    private DateTime _busySince = game.Now;
    private int _entries;
    private int _busySteps;

    /// <summary>The longest time in which all cranes were busy without a break.</summary>
    public TimeSpan LongestWait { get; private set; }

    /// <summary>Call it in each step, before the player acts.</summary>
    public void Look()
    {
        if (game.Now > _start.AddHours(1))
            return;
        var (cranes, balance) = (game.Session.CraneManager, game.Session.Balance);
        if (cranes.AvailableCraneCount > 0)
            _busySince = game.Now;
        else
            _busySteps++;
        if (game.Now - _busySince > LongestWait)
            LongestWait = game.Now - _busySince;
        if ((game.Now - _start).Ticks % Minute.Ticks != 0)
            return;
        var actions = log.Entries.Count(entry => entry.Time > game.Now - Minute && !entry.What.StartsWith("a turn"));
        _lines.Add($"{(game.Now - _start).TotalMinutes:0}: L{game.Session.XPLevel.Level} {balance.GetValue(CurrencyType.Cash):n0} cash, "
            + $"{cranes.AvailableCraneCount}/{cranes.TotalCraneCount} cranes, {actions} done");
        _entries = log.Entries.Count;
    }

    public string Describe() =>
        $"{string.Join("; ", _lines)}\nNo crane free: {_busySteps / 6.0:0.0} min in all, {LongestWait.TotalMinutes:0.0} at a stretch. {_entries} done.";
}
