using Harborside.Game.Persistence;

namespace Harborside.Game.UsageAnalytics;

/// <summary>Stores the groups of this device in local A/B tests, and reports them.</summary>
public sealed class LocalAbTestManager : IStorable
{
    private const string TestsKey = "LocalAbTests";

    private readonly StorageDictionary _storage;
    private readonly List<LocalAbTest> _tests;

    public LocalAbTestManager(StorageDictionary storage)
    {
        (_storage, _tests) = (storage, storage.GetModels(TestsKey, node => new LocalAbTest(node)));
        ReportGroups();
    }

    /// <summary>Stores the group of this device in a test. The control group isn't stored.</summary>
    public void RegisterAbTest(int testId, int group, bool isControlGroup)
    {
        _tests.RemoveAll(test => test.Id == testId);
        if (!isControlGroup)
            _tests.Add(new LocalAbTest(testId, $"{(char)('A' + group)}"));
        ReportGroups();
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(TestsKey, _tests);
        return _storage;
    }

    private void ReportGroups() => UserProperties.SetLocalAbGroupUserProperty(
        _tests.Count == 0 ? "" : $"_{string.Join('_', _tests)}_");
}

/// <summary>The group of this device in a test, written like "3B".</summary>
public sealed record LocalAbTest(int Id, string Group) : IStorable
{
    public LocalAbTest(StorageDictionary storage)
        : this(storage.Get("Id", -1), storage.Get("Group", "?"))
    {
    }

    public override string ToString() => $"{Id}{Group}";

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set("Id", Id);
        storage.Set("Group", Group);
        return storage;
    }
}
