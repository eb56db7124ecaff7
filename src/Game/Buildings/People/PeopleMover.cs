using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Moves people into or out of a building one by one, some seconds apart. Pauses when nobody wants to move, until a relevant total changes.
/// </summary>
internal sealed class PeopleMover
{
    private static readonly Range<float> SecondsBetweenMoves = new(1, 3);

    // As if people looked every 2 to 30 seconds whether they want to move: then they would notice a change after 10 seconds on average.
    private static readonly Range<float> SecondsToNotice = new(0, 20);

    private readonly PeopleBalanceMonitor _balanceMonitor;
    private readonly Func<bool> _moveOne;
    private readonly Alarm _alarm;
    private TownIsland? _island;
    private bool _isPaused;

    /// <param name="moveOne">Moves one person, or returns false if nobody wants to move.</param>
    public PeopleMover(BuildingDependencies dependencies, Func<bool> moveOne)
    {
        _balanceMonitor = dependencies.PeopleBalanceMonitor;
        _moveOne = moveOne;
        _alarm = new Alarm(dependencies.AlarmScheduler, Move);
    }

    /// <summary>Returns the number of people after the next move.</summary>
    /// <param name="isCutOff">Whether the building lacks a road, so that its people leave.</param>
    /// <param name="balance">Positive if there is room for more people, negative if there are too many.</param>
    public static int GetNextCount(int count, int maximum, bool isCutOff, int balance) =>
        QVBUtilities.Clamp(count + (isCutOff ? -1 : Math.Sign(balance)), 0, maximum);

    public void Start(TownIsland island)
    {
        _island = island;
        _isPaused = false;
        _alarm.SetIn(SecondsBetweenMoves.PickRandom());
    }

    public void Stop()
    {
        _island = null;
        _isPaused = false;
        _alarm.Clear();
    }

    /// <summary>Continues after a pause, because something has changed that may make people move.</summary>
    public void Wake()
    {
        if (!_isPaused)
            return;
        _isPaused = false;
        _alarm.SetIn(SecondsToNotice.PickRandom());
    }

    private void Move(double time)
    {
        var hasMoved = _moveOne();
        if (_island == null)
            return;
        if (hasMoved)
        {
            _alarm.Set(time + SecondsBetweenMoves.PickRandom());
            return;
        }
        _isPaused = true;
        _balanceMonitor.WakeWhenBalanceChanges(_island, this);
    }
}
