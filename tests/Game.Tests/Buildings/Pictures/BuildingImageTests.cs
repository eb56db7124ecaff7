using Harborside.Game.Buildings;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Buildings;

/// <summary>Buildings on cards.</summary>
public sealed class BuildingImageTests : IDisposable
{
    private static readonly Properties Properties = new(TestEconomy.GameData);

    private readonly LookStage _stage = new(1600, 420);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Signs_tell_what_concerns_a_building_and_no_more()
    {
        var cards = new[] { ("cottage", 0), ("bakery", 20), ("lighthouse", 20), ("flowerBed", 0), ("roundTree", 0) }.Select((kind, index) =>
        {
            var card = BuildingImage.Create(
                Build.Button("build"), showsRarity: index == 1,
                BuildingImageSign.Size, BuildingImageSign.BuildingType, BuildingImageSign.Boost, BuildingImageSign.Boosted);
            _stage.Put(card, 20 + (index * 315), 20, 300, 376);
            var properties = Properties.BuildingPropertiesList.GetGridTileProperties(kind.Item1)!;
            card.Initialize(properties, new Look(Level: 3, ClampedBoostPercentage: kind.Item2), isLocked: index == 3);
            return card;
        }).ToList();
        _stage.Show("buildings");

        Assert.Equal(
            ["Size BuildingType", "Size BuildingType Boosted", "Size Boost", "Size BuildingType", "Size"],
            cards.Select(card => string.Join(' ', card.Signs.Where(sign => sign.Label.Object.IsActive).Select(sign => sign.Type))));
    }

    [Fact]
    public void A_building_lives_where_it_stands_alone_and_of_many_the_one_under_the_mouse()
    {
        var alone = Add("bakery", 0).Alone();
        var (prize, hovered, other, locked) =
            (Add("lighthouse", 1).Alone(isPrize: true), Add("courtyardHouse", 2), Add("cottage", 3), Add("townHall", 4, isLocked: true).Alone());
        hovered.Card.Clicked += () => { };
        _stage.Show("life-begins");
        Assert.Equal([true, true, false, false, false], FindLiving());

        _stage.PointAt(hovered.Card);
        Assert.Equal([true, true, true, false, false], FindLiving());
        for (var moment = 0; moment < 4; moment++)
        {
            _stage.Frames(40);
            _stage.Picture($"life-{moment}");
        }

        // By then all meshes have grown. Only the gleam of a precious card waits anew now and then.
        _stage.Frames(1200);
        var before = GC.GetAllocatedBytesForCurrentThread();
        _stage.Frames(600);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100);

        _stage.PointAt(other.Card);
        Assert.Equal([true, true, false, false, false], FindLiving());

        IEnumerable<bool> FindLiving() => new[] { alone, prize, hovered, other, locked }
            .Select(card => card.Picture.Picture.Object.GetInChildren<Graphic>().Any(graphic => graphic != card.Picture.Picture));
    }

    private BuildingImage Add(string building, int place, bool isLocked = false)
    {
        var card = BuildingImage.Create(action: null, showsRarity: false);
        _stage.Put(card, 20 + (place * 315), 20, 300, 376);
        card.Initialize(Properties.BuildingPropertiesList.GetGridTileProperties(building)!, new ManualBuildingImageData(-1, Level: 0), isLocked);
        return card;
    }

    private sealed record Look(int Level, float ClampedBoostPercentage) : IBuildingImageData
    {
        public int AccessoryIndex => -1;

        public bool IsFlipped => false;
    }
}
