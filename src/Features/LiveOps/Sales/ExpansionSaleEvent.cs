using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>A sale in which expansions cost half.</summary>
public sealed class ExpansionSaleEvent : LiveOpsEvent, IDiscountEvent, IServerEvent
{
    private const string SignAnimationLandSpritesKey = "SignAnimation_Land";
    private const string SignAnimationWaterSpritesKey = "SignAnimation_Water";
    private const string ActiveDiscountTypeKey = "ActiveDiscountType";

    public ExpansionSaleEvent(StorageDictionary storage, LiveOpsEventDependencies dependencies)
        : base(storage, dependencies) =>
        ActiveDiscountType = storage.GetEnum(ActiveDiscountTypeKey, DiscountType.Cash);

    private ExpansionSaleEvent(LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies, DiscountType discountType)
        : base(settings, dependencies) =>
        ActiveDiscountType = discountType;

    /// <summary>Which of the two prices of an expansion are reduced.</summary>
    [Flags]
    public enum DiscountType
    {
        None = 0,
        Cash = 1,
        Gold = 2,
        CashAndGold = 3,
    }

    public static LiveOpsEventType Type => LiveOpsEventType.Expansion;

    public static string ServerName => "ExpansionSaleEvent";

    public DiscountType ActiveDiscountType { get; }

    public decimal DiscountMultiplier => 0.5m;

    public static LiveOpsEvent? FromJson(MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies) =>
        json.TryGetEnum("discount_type", out DiscountType type) ? new ExpansionSaleEvent(settings, dependencies, type) : null;

    /// <summary>Gets the discount type that a sale must have to reduce this price.</summary>
    public static DiscountType GetDiscountType(Currency price) => price.IsMatchingName(CurrencyType.Gold) ? DiscountType.Gold : DiscountType.Cash;

    /// <summary>Gets the animation frames for the signs on expansions, if the asset pack of the event has them.</summary>
    public bool TryGetSignAnimationSprites(bool isAfloat, [NotNullWhen(true)] out IReadOnlyList<Sprite>? sprites)
    {
        sprites = null;
        if (StartAssetRequest?.LoadedAsset is not { } asset)
            return false;
        if (asset.TryGetSpriteSheet(isAfloat ? SignAnimationWaterSpritesKey : SignAnimationLandSpritesKey, out sprites, out _, out var error))
            return true;
        Log.Warning($"Expansion Sale Event: {error}");
        return false;
    }

    /// <summary>Ends the sale early, because the player has bought all expansions.</summary>
    public void EndEvent() => ForceExpireEvent();

    public override bool HasSameConfig(LiveOpsEvent other) =>
        base.HasSameConfig(other) && other is ExpansionSaleEvent sale && sale.ActiveDiscountType == ActiveDiscountType;

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.SetEnum(ActiveDiscountTypeKey, ActiveDiscountType);
        return storage;
    }

    protected override AnnouncementPopupRequest CreateStartAnnouncement(LoadedAsset loadedAsset, Action closeCallback) =>
        new ExpansionSaleEventAnnouncementPopupRequest(loadedAsset, closeCallback) { EndTime = EndDateTime };
}
