using Harborside.Game.Buildings;
using Harborside.Game.Economy;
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
            "tower.cost = Cahs,5",
            "tower.next = [door,wall]",
            "*tower.door.type = gate",
            "tower.gift = villa,1,shed,2",
            "#file b.properties",
            "hut.type = sample",
            "hut.id = one",
            "hut.nmae = Hut",
            "hut.id = x",
            "hut.levels = [3,2,no]",
            "hut.door.type = hole",
            "hut.secret = 1",
            "villa.type = residential",
            "shed.type = community",
            "colours.Cash = 1",
            "colours.Chas = 1",
        ];
        var faults = GameDataValidator.FindFaults(
            lines, root => root.GetPropertyDictionariesWithType("sample", node => new Sample(node)), [typeof(Sample), typeof(Colours)]);
        Assert.Equal(
            [
                "b.properties:2 hut.id: is set again at b.properties:4",
                "a.properties:7 tower.cost: names no currency: Cahs",
                "a.properties:8 tower.next: can't refer to wall",
                "a.properties:10 tower.gift: can't refer to shed",
                "a.properties:5 tower.rewards: has 2 elements, but prices has 4",
                "a.properties:4 tower.prices: is not ascending: 4 follows 5",
                "a.properties:6 tower.levels: is not ascending: 1 follows 1",
                "b.properties:2 hut.id: The input string 'x' was not in a correct format.",
                "b.properties:5 hut.levels: The input string 'no' was not in a correct format.",
                "b.properties:1 hut.cost: is missing",
                "b.properties:1 hut.door: must have the type gate",
                "b.properties:2 hut.id: must be marked with * if and only if servers can't override it",
                "b.properties:11 colours.Chas: is no CurrencyType",
                "b.properties:3 hut.nmae: is read by no class",
                "b.properties:7 hut.secret: is declared by no class",
            ],
            faults.Where(fault => !fault.EndsWith("colours.Cash: is read by no class") && !fault.EndsWith("colours.Chas: is read by no class")));
    }

    [BalancePropertyClass("sample")]
    [BalanceEquallySizedProperties("prices", "rewards")]
    [BalanceSortedArrayProperties("prices", AllowEqual = true)]
    [BalanceSortedArrayProperties("levels")]
    private sealed class Sample(IPropertyDictionary node)
    {
        [BalanceProperty("id", Overridable = false)]
        public int Id { get; } = node.GetProperty<int>("id");

        [BalanceProperty("prices", RequiredKey = false)]
        public IReadOnlyList<int> Prices { get; } = node.GetOptionalPropertyList<int>("prices");

        [BalanceProperty("rewards", RequiredKey = false)]
        public IReadOnlyList<int> Rewards { get; } = node.GetOptionalPropertyList<int>("rewards");

        [BalanceProperty("levels", RequiredKey = false)]
        public IReadOnlyList<int> Levels { get; } = node.GetOptionalPropertyList<int>("levels");

        [BalanceProperty("cost")]
        public Currency Cost { get; } = node.GetProperty<Currency>("cost");

        [BalancePropertyReference("next", RequiredKey = false)]
        public IReadOnlyList<string> Next { get; } = node.GetOptionalPropertyList<string>("next");

        [BalanceBuildingReferenceProperty("gift", RequiredKey = false, ExpectedBuildingTypes = BuildingType.Residential)]
        public string Gift { get; } = node.GetOptionalProperty("gift", "");

        [BalanceNestedProperty("door", Type = "gate")]
        public int Secret { get; } = node.GetOptionalProperty("secret", 0);
    }

    [BalancePropertyClass("colours", IsBaseKey = true)]
    [BalanceEnumKeys(typeof(CurrencyType))]
    private sealed class Colours;
}
