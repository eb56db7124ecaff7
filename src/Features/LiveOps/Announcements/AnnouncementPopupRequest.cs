using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;

namespace Harborside.Game.LiveOps;

/// <summary>Announces an event with the picture and the texts of its asset pack.</summary>
/// <param name="closeCallback">Called when the popup has closed.</param>
public abstract class AnnouncementPopupRequest(LoadedAsset loadedAsset, Action? closeCallback) : PopupRequest
{
    public const string BackgroundImageKey = "Background";

    public LoadedAsset LoadedAsset => loadedAsset;

    public Action? CloseCallback => closeCallback;

    /// <summary>The end of the event for the countdown; null for an announcement without one.</summary>
    public DateTime? EndTime { get; init; }

    /// <summary>The sale whose discount is shown on the picture, if it is a sale of many things.</summary>
    public IDiscountEvent? Sale { get; init; }

    /// <summary>Brings the player to the place that the announcement is about. Called when they click the green button.</summary>
    public Action<Game>? OpenDestination { get; init; }

    public override bool IsValid => loadedAsset.IsValid && loadedAsset.HasImage(BackgroundImageKey);
}

/// <summary>An announcement that only shows a picture and texts.</summary>
public sealed class BasicAnnouncementPopupRequest(LoadedAsset loadedAsset, Action? closeCallback)
    : AnnouncementPopupRequest(loadedAsset, closeCallback)
{
    public string AnalyticsScreenName { get; init; } = "basic_liveops_announcement";
}

/// <summary>Announces a sale of buildings. The green button opens the shop.</summary>
public sealed class BuildingSaleEventAnnouncementPopupRequest(LoadedAsset loadedAsset, Action? closeCallback, BuildingSaleEvent buildingSaleEvent)
    : AnnouncementPopupRequest(loadedAsset, closeCallback)
{
    public BuildingSaleEvent BuildingSaleEvent => buildingSaleEvent;
}

/// <summary>Announces a sale of expansions. The green button shows the nearest one that can be bought.</summary>
public sealed class ExpansionSaleEventAnnouncementPopupRequest(LoadedAsset loadedAsset, Action? closeCallback)
    : AnnouncementPopupRequest(loadedAsset, closeCallback);

/// <summary>Announces a sale of one product, and offers it.</summary>
/// <param name="storeProduct">The regular product, shown for comparison.</param>
/// <param name="saleEventStoreProduct">The product that replaces the usual product during the sale.</param>
public sealed class IAPSaleEventAnnouncementPopupRequest(
    LoadedAsset loadedAsset, Action? closeCallback, KORV2StoreProduct storeProduct, KORV2StoreProduct saleEventStoreProduct)
    : AnnouncementPopupRequest(loadedAsset, closeCallback)
{
    public KORV2StoreProduct StoreProduct => storeProduct;

    public KORV2StoreProduct SaleEventStoreProduct => saleEventStoreProduct;
}
