using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Creates the view of a building pack: its content in a landscape, the remaining waiting time, and the button.</summary>
public static class BuildingPackInfoItemView
{
    private const float BannerHeight = 150, PriceWidth = 440;

    /// <param name="showsTitle">Whether to show the name; false if it is already the title of the popup.</param>
    /// <param name="showsBanner">Whether to show the banner of the sale above the pack.</param>
    public static Component Create(BuildingPack pack, Game game, bool showsTitle, bool showsBanner)
    {
        var (look, isOnSale) = (pack.AssetSettings, pack.IsOnSale);
        var reward = pack.StoreProduct!.ToReward(game.Properties.BuildingPropertiesList) ?? new Reward();
        var elements = BuildingPackBaseElement.CreateAll(reward, game.Properties.WalkerPropertiesList);
        var scene = BuildingPackScene.Create(look.Landscape, new BuildingPackGridLayout(elements, look.Landscape, game.PopupManager));
        if (isOnSale)
        {
            var burst = Build.Burst(size: 130);
            scene.With(burst, 0.05f, 0.14f);
            burst.TryShowSalePercentage((float)pack.SalePercentage, animated: true);
        }

        var product = new IAPSaleButton();
        product.Initialize(game.Get<IAPStore>(), pack.StoreProduct, pack.SaleStoreProduct, isOnSale);
        var active = (isOnSale ? pack.SaleStoreProduct : null) ?? pack.StoreProduct;
        var banner = showsBanner && isOnSale ? pack.BuildingPackSaleLiveOpsEvent!.Assets!.SaleBanner : null;
        return Build.Column(
            Build.Near,
            banner == null ? null : Build.Fitting(banner, Build.Medium, BannerHeight),
            showsTitle ? Build.Title(look.TitleKey).Painted(TextStyleAssetCollection.GetAsset(look.Landscape.TitleStyle)).Middle() : null,
            scene,
            Build.Row(Build.Far, DeliveryProgressView.Create(game.Get<IAPStore>(), active).Grow(), product.Wide(PriceWidth)));
    }
}
