using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;

namespace Harborside.Game.LiveOps;

/// <summary>An event speaks, with the picture and the texts of its pack.</summary>
/// <param name="closeCallback">Called when the player has seen it.</param>
public abstract class AnnouncementPopupRequest(LoadedAsset loadedAsset, Action? closeCallback) : PopupRequest
{
    public const string BackgroundImageKey = "Background";

    public LoadedAsset LoadedAsset => loadedAsset;

    public Action? CloseCallback => closeCallback;

    /// <summary>When it is over, if it has begun.</summary>
    public DateTime? EndTime { get; init; }

    /// <summary>How much less everything costs, if it is a sale of many things.</summary>
    public IDiscountEvent? Sale { get; init; }

    /// <summary>Takes the player there when he presses the green button.</summary>
    public Action<Core.Game>? Way { get; init; }

    public override bool IsValid => loadedAsset.IsValid && loadedAsset.HasImage(BackgroundImageKey);
}

/// <summary>Says what there is to say, and no more.</summary>
public sealed class BasicAnnouncementPopupRequest(LoadedAsset loadedAsset, Action? closeCallback)
    : AnnouncementPopupRequest(loadedAsset, closeCallback)
{
    /// <summary>What it is called in reports.</summary>
    public string AnalyticsScreenName { get; init; } = "basic_liveops_announcement";
}

/// <summary>Leads to the shop.</summary>
public sealed class BuildingSaleEventAnnouncementPopupRequest(LoadedAsset loadedAsset, Action? closeCallback, BuildingSaleEvent buildingSaleEvent)
    : AnnouncementPopupRequest(loadedAsset, closeCallback)
{
    public BuildingSaleEvent BuildingSaleEvent => buildingSaleEvent;
}

/// <summary>Leads to the next land for sale.</summary>
public sealed class ExpansionSaleEventAnnouncementPopupRequest(LoadedAsset loadedAsset, Action? closeCallback)
    : AnnouncementPopupRequest(loadedAsset, closeCallback);

/// <summary>Sells one product.</summary>
/// <param name="storeProduct">What it usually is.</param>
/// <param name="saleEventStoreProduct">What one gets instead.</param>
public sealed class IAPSaleEventAnnouncementPopupRequest(
    LoadedAsset loadedAsset, Action? closeCallback, KORV2StoreProduct storeProduct, KORV2StoreProduct saleEventStoreProduct)
    : AnnouncementPopupRequest(loadedAsset, closeCallback)
{
    public KORV2StoreProduct StoreProduct => storeProduct;

    public KORV2StoreProduct SaleEventStoreProduct => saleEventStoreProduct;
}
