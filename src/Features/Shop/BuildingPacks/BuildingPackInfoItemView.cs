using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Creates the view of a building pack: its content in a landscape, the remaining waiting time, and the button.</summary>
public static class BuildingPackInfoItemView
{
    private const float BannerHeight = 150, PriceWidth = 440;

    /// <param name="showsTitle">Whether to show the name; false if it is already the title of the popup.</param>
    /// <param name="showsBanner">Whether to show the banner of the sale above the pack.</param>
    /// <param name="showsDivider">Whether another pack follows.</param>
    public static Component Create(BuildingPack pack, Game game, bool showsTitle, bool showsBanner, bool showsDivider)
    {
        var (look, isOnSale) = (pack.AssetSettings, pack.IsOnSale);
        var reward = pack.GetStoreProduct(isOnSale: false)!.ToReward(game.Properties.BuildingPropertiesList) ?? new Reward();
        var elements = BuildingPackGridLayout.CalculateElements(reward, game.Properties.WalkerPropertiesList);
        var scene = BuildingPackScene.Create(look.InfoPopup, new BuildingPackGridLayout(elements, look.InfoPopup, game.PopupManager));
        if (isOnSale)
        {
            var burst = Build.Burst(size: 130);
            scene.With(burst, 0.05f, 0.14f);
            burst.TryShowSalePercentage((float)pack.SalePercentage, animated: true);
        }

        var product = new IAPSaleButton(hasBadge: false);
        product.Initialize(
            game.Get<IAPStore>(), pack.GetStoreProduct(isOnSale: false)!, pack.GetStoreProduct(isOnSale: true), isOnSale, IapSource.BuildingPack);
        var banner = showsBanner && isOnSale ? pack.BuildingPackSaleLiveOpsEvent!.Assets!.SaleBanner : null;
        return Build.Column(
            Build.Near,
            banner == null ? null : Build.Fitting(banner, Build.Medium, BannerHeight),
            showsTitle ? Build.Title(look.TitleKey).Painted(TextStyleAssetCollection.GetAsset(look.InfoPopup.TitleStyle)).Middle() : null,
            isOnSale ? Build.Strong("pack_sale").Middle() : null,
            scene,
            Build.Row(Build.Far, DeliveryProgressView.Create(game.Get<IAPStore>(), pack.GetStoreProduct(isOnSale)!).Grow(), product.Wide(PriceWidth)),
            showsDivider ? Build.Divider() : null);
    }
}
