using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Lets the people of a building come and go one by one, some seconds apart. Where nobody wants to move it sleeps until that changes.
/// </summary>
/// <param name="moveOne">Lets one person move; false when nobody wanted to.</param>
internal sealed class PeopleMover
{
    private static readonly Range<float> SecondsBetweenMoves = new(1, 3);
    private static readonly Range<float> SecondsToNotice = new(2, 30);

    private readonly PeopleBalanceMonitor _watch;
    private readonly Func<bool> _moveOne;
    private readonly Alarm _alarm;
    private TownIsland? _island;
    private bool _isAsleep;

    public PeopleMover(BuildingDependencies dependencies, Func<bool> moveOne)
    {
        _watch = dependencies.PeopleBalanceMonitor;
        _moveOne = moveOne;
        _alarm = new Alarm(dependencies.AlarmScheduler, Move);
    }

    /// <summary>How many people are there after the next move.</summary>
    /// <param name="isCutOff">Whether everybody leaves, because no road leads there.</param>
    /// <param name="balance">How many more people the island could take, or have to lose.</param>
    public static int GetNextCount(int count, int maximum, bool isCutOff, int balance) =>
        QVBUtilities.Clamp(count + (isCutOff ? -1 : Math.Sign(balance)), 0, maximum);

    public void Start(TownIsland island)
    {
        _island = island;
        _isAsleep = false;
        _alarm.SetIn(SecondsBetweenMoves.PickRandom());
    }

    public void Stop()
    {
        _island = null;
        _isAsleep = false;
        _alarm.Clear();
    }

    /// <summary>Something has changed that may make people move.</summary>
    public void Wake()
    {
        if (!_isAsleep)
            return;
        _isAsleep = false;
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
        _isAsleep = true;
        _watch.WakeWhenBalanceTips(_island, this);
    }
}
