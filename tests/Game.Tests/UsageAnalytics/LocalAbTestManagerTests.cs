using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Tests.UsageAnalytics;

public sealed class LocalAbTestManagerTests
{
    [Fact]
    public void Groups_are_reported_again_after_a_restart()
    {
        using var time = new TestTime();
        var tests = new LocalAbTestManager(new StorageDictionary());
        tests.RegisterAbTest(3, group: 1, isControlGroup: false);
        tests.RegisterAbTest(5, group: 0, isControlGroup: false);
        var saved = tests.Serialize();
        time.Restart(TimeSpan.Zero);
        _ = new LocalAbTestManager(saved);
        Assert.Equal("_3B_5A_", UserProperties.Values["abgroup_device"]);
    }

    [Fact]
    public void Long_lists_of_groups_are_cut_into_three_properties()
    {
        using var time = new TestTime();
        using var log = new LogCapture();
        var groups = string.Concat(Enumerable.Range(0, 11).Select(test => $"_{test:00000000}A"));
        UserProperties.SetMABAbGroupUserProperty(groups);
        Assert.Equal([groups[..36], groups[36..72], groups[72..108]], Read());
        Assert.Equal(
            [$"Too many ab groups to fit into 3 user properties for 'abgroup_mab'. Excess groups will not be tracked:\n{groups[108..]}"], log.Take());

        // Groups that have ended don't stay.
        UserProperties.SetMABAbGroupUserProperty("_3B_");
        Assert.Equal(["_3B_", "", ""], Read());

        static IEnumerable<object> Read() => ((string[])["abgroup_mab", "abgroup_mab_1", "abgroup_mab_2"]).Select(key => UserProperties.Values[key]);
    }
}
