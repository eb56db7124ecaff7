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
            cards.Select(card => string.Join(' ', card.Signs.Where(sign => sign.Sign.Object.IsActive).Select(sign => sign.Type))));
    }

    private sealed record Look(int Level, float ClampedBoostPercentage) : IBuildingImageData
    {
        public int AccessoryIndex => -1;

        public bool IsFlipped => false;
    }
}
