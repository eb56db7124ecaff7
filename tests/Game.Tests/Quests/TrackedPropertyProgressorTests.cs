using Harborside.Game.Persistence;
using Harborside.Game.Quests;

namespace Harborside.Game.Tests.Quests;

public sealed class TrackedPropertyProgressorTests
{
    [Fact]
    public void Progress_includes_changes_that_happened_while_nothing_observed_the_property()
    {
        var roads = new TrackedProperty<int>(10);
        var progressor = new IntProgressor(new StorageDictionary(), roads);
        Assert.Equal(0, progressor.Progress);
        roads.UpdateValue(13);
        var save = progressor.Serialize();
        Assert.Equal(["Progress", "LastStateValue"], save.InternalDictionary.Keys);

        progressor.Release();
        roads.UpdateValue(17);
        Assert.Equal(3, progressor.Progress);

        progressor = new IntProgressor(save, roads);
        Assert.Equal(7, progressor.Progress);
        var changes = new List<(long, long)>();
        progressor.ProgressChangedEvent += (old, progress) => changes.Add((old, progress));
        roads.UpdateValue(17);
        roads.UpdateValue(15);
        Assert.Equal([(7, 5)], changes);
    }

    private sealed class IntProgressor(StorageDictionary storage, TrackedProperty<int> property)
        : TrackedPropertyProgressor<int>(storage, property, startProgress: 0, property.Value)
    {
        protected override long ParseValue(int value) => value;
    }
}
