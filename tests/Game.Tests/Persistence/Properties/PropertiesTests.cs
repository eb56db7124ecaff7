using System.Text.RegularExpressions;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Persistence;

public sealed partial class PropertiesTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly LogCapture _log = new();

    public void Dispose()
    {
        _log.Dispose();
        _time.Dispose();
    }

    public static TheoryData<string, object> Values => new()
    {
        { "1,000", 1000 },
        { "1,000-", -1000 },
        { "-5", -5L },
        { "0.5", 0.5f },
        { "2.50", 2.50m },
        { "TRUE", true },
        { " any = text ", " any = text " },
        { "2026-01-05 08:00", new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc) },
        { "gold", CurrencyType.Gold },
        { "Gold,25", new Currency("Gold", 25) },
        { "stone,5", KeyValuePair.Create("stone", 5) },
        { "1.5,2", (1.5, 2L) },
        { "10~20", new Range<int>(10, 20) },
        { "5~", new Range<int>(5, 5) },
    };

    [Theory]
    [MemberData(nameof(Values))]
    public void Values_are_parsed_as_the_requested_type(string text, object expected) =>
        Assert.Equal(expected, PropertiesParser.Parse(expected.GetType(), text));

    [Fact]
    public void A_translation_key_becomes_a_text_for_the_player() =>
        Assert.Equal("town_hall", PropertiesParser.Parse<ILocalizedString>("town_hall").Translate());

    [Fact]
    public void Malformed_values_cause_descriptive_errors()
    {
        Assert.Throws<FormatException>(() => PropertiesParser.Parse<bool>("1"));
        Assert.Throws<FormatException>(() => PropertiesParser.Parse<int>("1e3"));
        Assert.Throws<OverflowException>(() => PropertiesParser.Parse<int>("3000000000"));
        Assert.Throws<OverflowException>(() => PropertiesParser.Parse<double>("NaN"));
        AssertFails<(string, int)>("a", "Cannot parse 'a' into a 'ValueTuple<String,Int32>'");
        AssertFails<Range<int>>("5~6~7", "Cannot parse '5~6~7' into a 'Range`1' Int32");
        AssertFails<Uri>("a", "Cannot parse property to type: Uri");

        static void AssertFails<T>(string text, string message)
        {
            Assert.False(PropertiesParser.TryParse<T>(text, out var error, out _));
            Assert.Equal(message, error);
        }
    }

    [Fact]
    public void Lists_are_split_at_commas_and_lists_of_pairs_at_bars()
    {
        Assert.Equal([1, 2, 3], PropertiesParser.ParseList<int>("[ 1 , 2 ,, 3 ]"));
        Assert.Empty(PropertiesParser.ParseList<int>("[]"));
        Assert.Equal([("a", 1), ("b", 2)], PropertiesParser.ParseList<(string, int)>("[a,1|b,2]"));
        Assert.Equal([new Currency("Cash", 5), new Currency("Gold", 1)], PropertiesParser.ParseList<Currency>("[Cash,5|Gold,1]"));
        Assert.False(PropertiesParser.TryParseList<int>("1,2", out var error, out _));
        Assert.Equal("Unable to parse array: 1,2", error);
    }

    [Fact]
    public void Dotted_keys_build_groups()
    {
        var root = Parse("=5\njusttext\n#a.x = 0\na = leaf\na.x = 1\r\n*a.y = b = c\na.x = 2\na..z =\nb.type = kind\na.type = kind\nc.deep.x = 3");
        var a = root.GetPropertyDictionary("a");
        Assert.Equal((2, "b = c", ""), (a.GetProperty<int>("x"), a.GetProperty<string>("y"), a.GetProperty<string>(".z")));
        Assert.Equal(["a", "b"], root.GetPropertyDictionariesWithType("kind", node => node.BaseKey));
        Assert.Equal(3, root.GetPropertyDictionary("c").GetNestedPropertyDictionary("deep", node => node.GetProperty<int>("x")));
        Assert.Equal(7, a.GetOptionalProperty("none", 7));
        Assert.Null(a.GetOptionalProperty<int?>("none", null));
        Assert.Equal("Property does not exist 'a.none'", Assert.Throws<KeyNotFoundException>(() => a.GetProperty<int>("none")).Message);
        Assert.Equal(
            "Nested property dictionary does not exist '.none'", Assert.Throws<KeyNotFoundException>(() => root.GetPropertyDictionary("none")).Message);
        Assert.Contains("'a.y'", Assert.Throws<FormatException>(() => a.GetProperty<int>("y")).Message);
    }

    [Fact]
    public void Servers_replace_values_that_exist_and_are_not_protected()
    {
        var first = new Server
        {
            ["shop.x"] = "10",
            ["shop.price"] = "Gold,0",
            ["shop.y"] = "abc",
            ["shop.type"] = "other",
            ["shop.id"] = "9",
            ["shop.new"] = "1",
            ["nosuch.x"] = "1",
        };
        var second = new Server { ["shop.x"] = "20", ["shop.z"] = "30" };
        var providers = new PropertyOverrideProviders([new Server(), first, second]);
        var lines = "shop.x = 1\nshop.price = Gold,5\nshop.y = 2\nshop.z = 3\n*shop.id = 4\nshop.type = kind".Split('\n');
        var root = PropertiesFileParser.ParsePropertyFileFormat(lines, providers);
        root.AddPropertyOverride("Late", "shop.z", "31");
        var shop = root.GetPropertyDictionary("shop");
        Assert.Equal(
            [
                "Property override from 'Server' will be ignored. The key 'type' can not be overridden: 'shop.type = other'",
                "Property override from 'Server' will be ignored. The key 'id' can not be overridden: 'shop.id = 9'",
                "Property override from 'Server' will be ignored. The key does not exist in the balance: 'shop.new = 1'",
                "Property override from 'Server' will be ignored. The key does not exist in the balance: 'nosuch.x = 1'",
                "Property override from 'Late' will be ignored. The key has already been overriden: 'shop.z = 31'",
            ],
            _log.Take());

        Assert.Equal([10, 2, 30, 4], new[] { "x", "y", "z", "id" }.Select(shop.GetProperty<int>));
        Assert.Equal<int>(10, shop.GetPersistentProperty<int>("x"));
        Assert.Equal("kind", shop.Type);
        Assert.StartsWith("Failed to parse 'abc' to 'Int32': ", Assert.Single(_log.Take()));
        Assert.Equal(Currency.GoldCurrency(0), shop.GetProperty<Currency>("price"));
    }

    [Fact]
    public void Servers_can_give_everything_away_but_not_change_where_buildings_fit()
    {
        var lines = Resources.Content.ReadText("Properties/korv2.objects.properties")!.Split('\n');
        var zeros = new Server();
        foreach (var line in lines)
        {
            if (PropertiesFileParser.ParseLine(line, out var key, out var value, out _))
                zeros[key.TrimStart('*')] = Digits().Replace(value, "0");
        }
        var (usual, free) = (ReadBuildings(new PropertyOverrideProviders([])), ReadBuildings(new PropertyOverrideProviders([zeros])));
        Assert.NotEmpty(_log.Take());
        Assert.Equal(usual.Select(GetArea), free.Select(GetArea));
        Assert.All(free, building => Assert.InRange(building.BaseConstructionCost.Value, -1, 0));

        IReadOnlyList<BuildingProperties> ReadBuildings(PropertyOverrideProviders servers) =>
            new Properties(PropertiesFileParser.ParsePropertyFileFormat(lines, servers))
                .BuildingPropertiesList.GetAllBuildingProperties(_ => true);

        static (SurfaceType, GridSize) GetArea(BuildingProperties building) => (building.SurfaceType, building.Size);
    }

    [Fact]
    public void Values_can_name_buildings()
    {
        var tower = new TestBuilding("tower");
        var buildings = new BuildingPropertiesList([tower]);
        var node = Parse("a.one = tower\na.list = [tower,hut]\na.amounts = tower,2\na.bomb = tower,2000000000").GetPropertyDictionary("a");
        Assert.Same(tower, node.GetBuildingProperties(buildings, "one"));
        Assert.Null(node.GetOptionalBuildingProperties(buildings, "none"));
        Assert.Equal([tower, tower], node.GetBuildingPropertiesAmountList(buildings, "amounts"));
        Assert.Throws<FormatException>(() => node.GetBuildingPropertiesAmountList(buildings, "bomb"));
        Assert.Equal(
            "Building base key list for property key 'a.list' contains invalid building keys: tower,hut",
            Assert.Throws<KeyNotFoundException>(() => node.GetOptionalBuildingPropertiesList(buildings, "list")).Message);
        Assert.Equal(["Invalid key for BuildingProperties: 'hut'"], _log.Take());
        Assert.Equal([tower], buildings.GetBuildings(BuildingAvailability.Nowhere, BuildingType.AllBuildings));
        Assert.Empty(buildings.GetBuildings(BuildingAvailability.Shop, BuildingType.AllBuildings));
    }

    [Fact]
    public void Very_long_keys_from_a_server_are_parsed_quickly()
    {
        var endless = string.Concat(Enumerable.Repeat("a.", 500_000));
        var root = Parse($"{endless} = 1");
        Assert.Throws<KeyNotFoundException>(() => root.GetPropertyDictionary("b"));
    }

    [Fact]
    public void Response_of_the_server_contains_overrides_and_the_AB_test_group()
    {
        var reply = new ServerProperties("abgroup = B1\nno equals sign\n=7\nproperty.shop.x = 12 \r\nProperty.shop.y = 1\nabgroup = B2", "WebService");
        Assert.Equal("B1", reply.ABGroup);
        Assert.Equal("7", reply.Properties[""]);
        Assert.Equal([KeyValuePair.Create("shop.x", "12")], reply.OverrideProperties);
        Assert.Equal(["Duplicate key in 'WebService' server response. This value will be ignored: 'abgroup = B2'"], _log.Take());
        Assert.Equal("notset", new ServerProperties("", "WebService").ABGroup);
    }

    private static PropertyDictionary Parse(string text) => PropertiesFileParser.ParsePropertyFileFormat(text.Split('\n'));

    [GeneratedRegex(@"[\d.]+")]
    private static partial Regex Digits();

    private sealed class Server : Dictionary<string, string>, IPropertyOverrideProvider
    {
        public IReadOnlyDictionary<string, string>? GetPropertyOverrides() => Count == 0 ? null : this;
    }
}
