using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>Records at what time of day the player usually opens the game, so that notifications can come shortly before.</summary>
public sealed class DailyFirstAppOpenTracker : IStorable
{
    private const string StackKey = "Stack";

    private readonly StorageDictionary _storage;
    private readonly DailyFirstAppOpenTrackerProperties _properties;
    private readonly List<DateTime> _firstOpens;

    /// <summary>Records the present start of the game.</summary>
    public DailyFirstAppOpenTracker(StorageDictionary storage, DailyFirstAppOpenTrackerProperties properties)
    {
        (_storage, _properties) = (storage, properties);
        _firstOpens = storage.GetDateTimes(StackKey);
        TrackDailyFirstOpen();
    }

    /// <summary>Records the present time if it is the first one today.</summary>
    public void TrackDailyFirstOpen()
    {
        var now = AntiCheatDateTime.UtcNow;
        if (_firstOpens.Exists(time => time.Date == now.Date))
            return;
        _firstOpens.Add(now);
        _firstOpens.SkipNonAlloc(_firstOpens.Count - Math.Max(1, _properties.StackSize));
    }

    /// <summary>Today's date at the mean time of day.</summary>
    public DateTime GetMeanDailyFirstAppOpenUTC() => AntiCheatDateTime.UtcNow.Date.AddMinutes(GetMinutes().Average());

    /// <summary>Today's date at the median time of day.</summary>
    public DateTime GetMedianDailyFirstAppOpenUTC()
    {
        var minutes = GetMinutes().Order().ToList();
        return AntiCheatDateTime.UtcNow.Date.AddMinutes((minutes[(minutes.Count - 1) / 2] + minutes[minutes.Count / 2]) / 2.0);
    }

    public StorageDictionary Serialize()
    {
        _storage.SetDateTimes(StackKey, _firstOpens);
        return _storage;
    }

    private IEnumerable<int> GetMinutes() => _firstOpens.Select(time => time.Hour * 60 + time.Minute);
}
