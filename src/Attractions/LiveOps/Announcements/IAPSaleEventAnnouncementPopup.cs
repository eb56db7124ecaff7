using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

public sealed class IAPSaleEventAnnouncementPopup : AnnouncementPopup<IAPSaleEventAnnouncementPopupRequest>, IPopupTemplate
{
    public required Sign OldValue { get; init; }

    public required Sign NewValue { get; init; }

    public required IAPButton IAPButton { get; init; }

    public override string AnalyticsScreenName => "iap_sale_event_announcement";

    public static Popup Create()
    {
        var (old, now, button) = (Build.Reward(size: 110), Build.Reward(size: 190), new IAPButton());
        return new IAPSaleEventAnnouncementPopup { OldValue = old, NewValue = now, IAPButton = button }
            .OnStage(Build.Row(Build.Far, old, Build.Icon("arrow", 64).Centred(), now, button.AtLeast(240).Centred()).Centred());
    }

    protected override void OnPopupOpen(IAPSaleEventAnnouncementPopupRequest request)
    {
        base.OnPopupOpen(request);
        Show(OldValue, request.StoreProduct);
        Show(NewValue, request.SaleEventStoreProduct);
        IAPButton.Initialize(Game.Get<IAPStore>(), request.SaleEventStoreProduct, ClosePopup);
    }

    private static void Show(Sign sign, KORV2StoreProduct product)
    {
        var currency = product.Currencies.First();
        sign.Picture!.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(currency, CurrencySpriteType.Special);
        sign.Words!.LocalizedString = Localization.Integer(currency.Value);
    }
}
