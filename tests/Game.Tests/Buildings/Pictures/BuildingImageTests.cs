using Harborside.Game.Buildings;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Buildings;

/// <summary>Pictures of buildings on cards, with their signs and animations.</summary>
public sealed class BuildingImageTests : IDisposable
{
    private static readonly Properties Properties = new(TestEconomy.GameData);

    private readonly UITestWindow _stage = new(1600, 420);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Card_shows_only_signs_that_apply_to_its_building()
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
    public void Card_is_animated_if_it_stands_alone_or_is_under_the_pointer()
    {
        var alone = Add("bakery", 0).AlwaysAnimated();
        var (prize, hovered, other, locked) =
            (Add("lighthouse", 1).AlwaysAnimated(isPrize: true), Add("courtyardHouse", 2), Add("cottage", 3), Add("townHall", 4, isLocked: true)
                .AlwaysAnimated());
        hovered.Card.Clicked += () => { };
        _stage.Show("life-begins");
        Assert.Equal([true, true, false, false, false], FindAnimated());

        _stage.PointAt(hovered.Card);
        Assert.Equal([true, true, true, false, false], FindAnimated());
        for (var moment = 0; moment < 4; moment++)
        {
            _stage.Frames(40);
            _stage.Picture($"life-{moment}");
        }

        // All meshes have reached their final size by then. Only the gleam on the card of a rare building still allocates now and then.
        _stage.Frames(1200);
        var before = GC.GetAllocatedBytesForCurrentThread();
        _stage.Frames(600);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100);

        _stage.PointAt(other.Card);
        Assert.Equal([true, true, false, false, false], FindAnimated());

        IEnumerable<bool> FindAnimated() => new[] { alone, prize, hovered, other, locked }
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
