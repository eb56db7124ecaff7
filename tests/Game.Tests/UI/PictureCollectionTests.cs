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
    public void Asset_can_be_replaced_removed_and_restored()
    {
        using var application = new Application();
        using var log = new LogCapture();
        var (support, icon) = (UISpriteAssetCollection.GetAsset(UISpriteType.Support), UISpriteAssetCollection.GetAsset(UISpriteType.GameIcon));
        UISpriteAssetCollection.UpdateAsset(UISpriteType.Support, icon);
        Assert.Same(icon, UISpriteAssetCollection.GetAsset(UISpriteType.Support));
        Assert.Empty(log.Take());

        UISpriteAssetCollection.RemoveAsset(UISpriteType.Support);
        Assert.False(UISpriteAssetCollection.ContainsAsset(UISpriteType.Support));
        Assert.Same(icon, UISpriteAssetCollection.GetAsset(UISpriteType.Support));
        Assert.Equal(["Couldn't find asset 'Support' in 'UISpriteAssetCollection' Asset Collection"], log.Take());

        UISpriteAssetCollection.ResetAsset(UISpriteType.Support);
        Assert.Same(support, UISpriteAssetCollection.GetAsset(UISpriteType.Support));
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
