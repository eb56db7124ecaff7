using Harborside.Game.Analytics;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Analytics;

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
}
