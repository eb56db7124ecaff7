using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Foundation;

public sealed class ConversionTests : IDisposable
{
    private readonly LogCapture _log = new();

    public void Dispose() => _log.Dispose();

    [Theory]
    [InlineData("Gold", CurrencyType.Gold, null)]
    [InlineData("Invalid", CurrencyType.Unknown, null)]
    [InlineData("1", CurrencyType.Unknown, "Failed to parse string to CurrencyType: 1")]
    [InlineData("gold", CurrencyType.Unknown, "Failed to parse string to CurrencyType: gold")]
    [InlineData("Gold,XP", CurrencyType.Unknown, "Failed to parse string to CurrencyType: Gold,XP")]
    public void A_currency_is_known_by_its_exact_name(string name, CurrencyType expected, string? warning)
    {
        Assert.Equal(expected, name.ToCurrencyType());
        Assert.Equal(warning == null ? [] : [warning], _log.Take());
    }

    [Fact]
    public void Conversion_without_an_equivalent_gives_a_default_and_logs_it()
    {
        Assert.Equal(ShopMenuTabs.Decorations, BuildingType.Decoration.ToShopMenuTab());
        Assert.Equal(ShopMenuTabs.Residential, BuildingType.Landmark.ToShopMenuTab());
        Assert.Equal(BuildingType.Residential, ShopMenuTabs.Gold.ToBuildingType());
        Assert.Equal(CurrencyType.Unknown, ShopMenuTabs.Chests.ToCurrencyType());
        Assert.Equal(CurrencyType.Unknown, ((TreasureChestType)9).ToCurrencyType());
        Assert.Equal(
            [
                "Cannot convert BuildingType to ShopMenuTabs: Landmark",
                "Cannot convert ShopMenuTabs to BuildingType: Gold",
                "Cannot convert ShopMenuTabs to CurrencyType: Chests",
                "No CurrencyType found for TreasureChestType 9.",
            ],
            _log.Take());
    }

    [Fact]
    public void Directions_turn_clockwise()
    {
        var direction = Direction.NE;
        foreach (var expected in (Direction[])[Direction.SE, Direction.SW, Direction.NW, Direction.NE])
        {
            Assert.True(direction.IsOneWay());
            Assert.True(direction.IsNext(expected) && expected.IsPrevious(direction) && !direction.IsPrevious(expected));
            direction = direction.Next();
            Assert.Equal(expected, direction);
            Assert.Equal(direction, direction.Next().Next().Opposite());
        }
        Assert.Equal(Direction.None, Direction.None.Opposite());
        Assert.Empty(_log.Take());
        Assert.Equal(Direction.None, Direction.SE_NE.Opposite());
        Assert.Equal(["Missing Opposite case for 'SE_NE'"], _log.Take());
    }
}
