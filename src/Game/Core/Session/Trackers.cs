using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Core;

/// <summary>Observers of the whole session: the first start of each day, the network connection, and the time spent in the game.</summary>
public sealed class Trackers(StorageDictionary storage, RoutineRunner routineRunner, Properties properties, GameState gameState) : IStorable
{
    private const string DailyFirstAppOpenTrackerKey = "DailyFirstAppOpenTracker";

    public DailyFirstAppOpenTracker DailyFirstAppOpenTracker { get; } =
        new(storage.GetStorageDict(DailyFirstAppOpenTrackerKey), properties.DailyFirstAppOpenTrackerProperties);

    public NetworkStateTracker NetworkStateTracker { get; } = new(
        routineRunner,
        ChosenServer.Current.Time,
        gameState.TrackNetworkConnectionState);

    public EngagementTracker EngagementTracker { get; } = new(routineRunner);

    public void ApplicationPaused(bool isPaused)
    {
        EngagementTracker.ApplicationPaused(isPaused);
        NetworkStateTracker.ApplicationPause(isPaused);
    }

    public void ApplicationQuit()
    {
        EngagementTracker.SendEngagementEvent();
        NetworkStateTracker.ApplicationQuit();
    }

    public StorageDictionary Serialize()
    {
        storage.Set(DailyFirstAppOpenTrackerKey, DailyFirstAppOpenTracker);
        return storage;
    }
}
