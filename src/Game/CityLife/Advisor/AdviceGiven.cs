using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>What people on any island have told the player today. Nobody says the same again before tomorrow.</summary>
public sealed class AdviceGiven(StorageDictionary storage) : IStorable
{
    private const string DayKey = "Day";
    private const string WordsKey = "Words";

    private readonly HashSet<string> _words = storage.GetHashSet<string>(WordsKey);
    private DateTime _day = storage.GetDateTime(DayKey, DateTime.MinValue);

    public bool IsNew(string words) => _day != AntiCheatDateTime.Today || !_words.Contains(words);

    public void Give(string words)
    {
        if (_day != AntiCheatDateTime.Today)
            _words.Clear();
        _day = AntiCheatDateTime.Today;
        _words.Add(words);
    }

    public StorageDictionary Serialize()
    {
        storage.SetDateTime(DayKey, _day);
        storage.Set(WordsKey, _words);
        return storage;
    }
}
