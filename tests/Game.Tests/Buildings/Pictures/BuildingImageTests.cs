using Harborside.Game.Buildings;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Economy;
using Harborside.Game.Tests.UI;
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
    public void Buildings_on_cards_are_animated_and_locked_ones_grey()
    {
        BuildingImage[] cards =
        [
            Add("bakery", 0).Alone(), Add("lighthouse", 1).Alone(isPrize: true), Add("courtyardHouse", 2), Add("cottage", 3),
            Add("townHall", 4, isLocked: true),
        ];
        _stage.Show("life-begins");
        var grey = MaterialAssetCollection.GetAsset(MaterialType.UI_ClipGreyscale).Material;
        Assert.All(cards, card =>
        {
            var parts = card.Picture.Picture.Object.GetInChildren<Graphic>().ToList();
            Assert.True(parts.Count > 1);
            Assert.All(parts, part => Assert.Equal(card == cards[^1], part.Material == grey));
        });
        for (var moment = 0; moment < 4; moment++)
        {
            _stage.Frames(40);
            _stage.Picture($"life-{moment}");
        }

        // All meshes have reached their final size by then. Only the gleam on the card of a rare building still allocates now and then.
        _stage.Frames(1200);
        Assert.InRange(Allocations.Count(() => _stage.Frames(600)), 0, 100);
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
