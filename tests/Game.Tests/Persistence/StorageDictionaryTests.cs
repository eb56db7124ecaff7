using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Persistence;

public sealed class StorageDictionaryTests
{
    private readonly StorageDictionary _node = new();

    [Fact]
    public void A_read_accepts_only_the_type_that_was_written()
    {
        _node.Set("level", 3);
        _node.SetDictionary("null", new() { ["value"] = null });
        Assert.Equal(3, _node.Get("level", 0));
        AssertFails("Found type 'Int32' at level, but 'Int64' was expected.", () => _node.Get("level", 0L));
        AssertFails("Found type 'Int32' at level, but 'List`1' was expected.", () => _node.GetList<int>("level"));
        AssertFails("Found type 'Int32' at level, but 'Dictionary`2' was expected.", () => _node.TryGetStorageDict("level", out _));
        var child = _node.GetStorageDict("null");
        AssertFails("Found type 'null' at value, but 'Boolean' was expected.", () => child.Get("value", true));
        AssertFails("Found type 'null' at value, but 'Nullable`1' was expected.", () => child.Get<int?>("value", null));
        AssertFails("Found type 'null' at null[value], but 'String' was expected.", () => _node.GetDictionary<string>("null"));

        _node.SetCollection("list", [1, "two"]);
        AssertFails("Found type 'String' at list[1], but 'Int32' was expected.", () => _node.GetList<int>("list"));
    }

    [Fact]
    public void Reading_a_container_creates_it_and_reading_a_value_does_not()
    {
        Assert.Equal(7L, _node.Get("value", 7L));
        Assert.Equal("new", _node.GetOrCreateModel("model", _ => "stored", () => "new"));
        Assert.Null(_node.GetModelOrDefault("model", _ => "stored"));
        Assert.False(_node.TryGetStorageDict("node", out _));
        Assert.Empty(_node.InternalDictionary);

        _node.GetList<string>("list").Add("not in the tree");
        _node.GetDictionary<string>("map").Add("not in", "the tree");
        _node.GetStorageDict("node").Set("in the tree", true);
        Assert.Empty(_node.GetList<string>("list"));
        Assert.Empty(_node.GetDictionary<string>("map"));
        Assert.True(_node.GetStorageDict("node").Get("in the tree", false));
        Assert.Equal(["list", "map", "node"], _node.InternalDictionary.Keys);
    }

    [Fact]
    public void Rejected_value_does_not_replace_the_old_one()
    {
        _node.Set("names", ["old"]);
        AssertFails("'null' cannot be stored for 'names[2]'.", () => _node.Set("names", new[] { "a", "b", null! }));
        AssertFails("'null' cannot be stored for 'names[x]'.", () => _node.Set("names", new Dictionary<string, string> { ["x"] = null! }));
        AssertFails("'null' cannot be stored for 'names'.", () => _node.Set("names", (string)null!));
        Assert.Equal(["old"], _node.GetList<string>("names"));
    }

    [Fact]
    public void Dates_and_enums_are_stored_as_numbers()
    {
        var date = new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc);
        _node.SetDateTime("date", date);
        _node.SetEnums("days", [DayOfWeek.Monday, DayOfWeek.Friday]);
        Assert.Equal(date.Ticks | 1L << 62, _node.Get("date", 0L));
        Assert.Equal((date, DateTimeKind.Utc), (_node.GetDateTime("date", default), _node.GetDateTime("date", default).Kind));
        Assert.Equal([1, 5], _node.GetList<int>("days"));
        Assert.Equal([DayOfWeek.Monday, DayOfWeek.Friday], _node.GetEnums<DayOfWeek>("days"));
    }

    [Fact]
    public void An_absent_value_removes_its_key()
    {
        _node.SetOrRemove("number", 1);
        _node.SetOrRemove("model", new Building("Hut", 1));
        _node.SetOrRemoveEnum<DayOfWeek>("day", DayOfWeek.Friday);
        Assert.Equal(DayOfWeek.Friday, _node.GetNullableEnum<DayOfWeek>("day"));
        Assert.Equal(3, _node.InternalDictionary.Count);
        _node.SetOrRemoveEnum<DayOfWeek>("day", null);
        Assert.Null(_node.GetNullableEnum<DayOfWeek>("day"));
        _node.SetOrRemove("number", (int?)null);
        _node.SetOrRemove("model", new Building("Hut", 1), remove: true);
        Assert.Empty(_node.InternalDictionary);
    }

    [Fact]
    public void Models_are_loaded_from_their_own_nodes()
    {
        Building[] buildings = [new("Hut", 1), new("Mill", 2), new("Tower", 3)];
        _node.Set("list", buildings);
        _node.Set("byName", buildings, building => building.Name);

        Assert.Equal(buildings, _node.GetModels("list", node => new Building(node)));
        Assert.Equal(buildings, _node.GetDictionaryModels("byName", node => new Building(node)).Values);
        Assert.Equal([buildings[0], buildings[2]], _node.GetModelsWithoutNulls<Building>("list", TryBuild));
        Assert.Equal([3, 0], _node.Get("byName", ["Tower", "Castle"], name => name, (node, _) => node.Get("Level", 0)));
    }

    private static bool TryBuild(StorageDictionary node, [NotNullWhen(true)] out Building? building)
    {
        building = node.Get("Level", 0) == 2 ? null : new Building(node);
        return building != null;
    }

    private static void AssertFails(string message, Action action) =>
        Assert.Equal(message, Assert.Throws<InvalidOperationException>(action).Message);

    private sealed record Building(string Name, int Level) : IStorable
    {
        public Building(StorageDictionary node)
            : this(node.Get("Name", ""), node.Get("Level", 0))
        {
        }

        public StorageDictionary Serialize()
        {
            var node = new StorageDictionary();
            node.Set("Name", Name);
            node.Set("Level", Level);
            return node;
        }
    }
}
