using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

public sealed class IAPSaleEventAnnouncementPopup : AnnouncementPopup<IAPSaleEventAnnouncementPopupRequest>
{
    private readonly Image _arrow = Build.Icon("arrow", 64);
    private readonly IconLabel _before = Build.Reward(size: 110), _now = Build.Reward(size: 190);
    private readonly IAPButton _button = new();

    public IAPSaleEventAnnouncementPopup(GameStage stage)
        : base(stage.Game) =>
        Add(Build.Row(Build.Far, _before, _arrow.Centred(), _now, _button.AtLeast(240).Centred()).Centred());

    public override string AnalyticsScreenName => "iap_sale_event_announcement";

    protected override void OnPopupOpen(IAPSaleEventAnnouncementPopupRequest request)
    {
        base.OnPopupOpen(request);
        _arrow.Transform.SetFlipped(TextDirection.IsRightToLeft);
        Show(_before, request.StoreProduct);
        Show(_now, request.SaleEventStoreProduct);
        _button.Initialize(Game.Get<IAPStore>(), request.SaleEventStoreProduct, IapSource.LiveOpsEventSale, ClosePopup);
    }

    private static void Show(IconLabel label, KORV2StoreProduct product)
    {
        var currency = product.Currencies.First();
        label.Picture!.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(currency, CurrencySpriteType.Special);
        label.Words!.LocalizedString = Localization.Integer(currency.Value);
    }
}
