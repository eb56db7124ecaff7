using Harborside.Game.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.UI;

public sealed class PictureCollectionTests
{
    [Fact]
    public void Every_sprite_character_and_island_has_a_picture()
    {
        using var application = new Application();
        using var log = new LogCapture();
        Assert.All(Enum.GetValues<UISpriteType>(), type => UISpriteAssetCollection.GetAsset(type));
        Assert.All(Enum.GetValues<CharacterType>(), type => CharacterSpriteAssetCollection.GetAsset(type));
        Assert.All(IslandExtensions.AllRegularIslandIds, island => IslandSpriteAssetCollection.GetAsset(island));
        Assert.Empty(log.Take());
    }

    [Fact]
    public void Each_currency_has_an_icon()
    {
        using var application = new Application();
        var missing = Enum.GetValues<CurrencyType>().Select(CurrencySpriteAssetCollection.GetIconName)
            .Where(icon => !Resources.Pictures.Contains($"icon-{icon}"));
        Assert.Empty(missing);
    }
}
