using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Persistence;

public sealed class GameDataTests : IDisposable
{
    private readonly TestTime _time = new();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void The_game_data_has_no_faults()
    {
        var lines = Resources.Content.ReadText("Properties/korv2.objects.properties")!.Split('\n');
        var faults = GameDataValidator.FindFaults(lines, GameDataValidator.ReadAll, GameDataValidator.AllClasses);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void All_faults_are_reported_together_with_their_lines()
    {
        string[] lines =
        [
            "#file a.properties",
            "# towers",
            "tower.type = sample",
            "*tower.id = 1",
            "tower.prices = [1,5,5,4]",
            "tower.rewards = [1,2]",
            "tower.levels = [1,1]",
            "#file b.properties",
            "hut.type = sample",
            "hut.id = one",
            "hut.nmae = Hut",
            "hut.id = x",
            "hut.levels = [3,2,no]",
        ];
        var faults = GameDataValidator.FindFaults(lines, root => root.GetPropertyDictionariesWithType("sample", node => new Sample(node)), [typeof(Sample)]);
        Assert.Equal(
            [
                "b.properties:2 hut.id: is set again at b.properties:4",
                "b.properties:2 hut.id: The input string 'x' was not in a correct format. (property 'hut.id')",
                "b.properties:5 hut.levels: The input string 'no' was not in a correct format. (property 'hut.levels')",
                "b.properties:3 hut.nmae: is read by no class",
                "a.properties:5 tower.rewards: has 2 elements, but prices has 4",
                "a.properties:4 tower.prices: is not ascending: 4 follows 5",
                "a.properties:6 tower.levels: is not ascending: 1 follows 1",
            ],
            faults);
    }

    [BalancePropertyClass("sample")]
    [BalanceEquallySizedProperties("prices", "rewards")]
    [BalanceSortedArrayProperties("prices", AllowEqual = true)]
    [BalanceSortedArrayProperties("levels")]
    private sealed class Sample(IPropertyDictionary node)
    {
        public int Id { get; } = node.GetProperty<int>("id");

        public IReadOnlyList<int> Prices { get; } = node.GetOptionalPropertyList<int>("prices");

        public IReadOnlyList<int> Rewards { get; } = node.GetOptionalPropertyList<int>("rewards");

        public IReadOnlyList<int> Levels { get; } = node.GetOptionalPropertyList<int>("levels");
    }
}
