using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>An offer of a chest with a shorter waiting time than usual. Each offer is for the next type of chest.</summary>
public sealed class OneTimeOfferTreasureChest : OneTimeOfferBase
{
    private const string OfferedTreasureChestTypeKey = "OfferedTreasureChestType";
    private const string OfferLastShownKey = "OfferLastShown";
    private const string LastIAPMadeKey = "LastIAPMade";

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly OneTimeOfferTreasureChestProperties _properties;
    private TreasureChestType _type;
    private double? _lastPurchase;

    public OneTimeOfferTreasureChest(StorageDictionary storage, Game game, OneTimeOfferTreasureChestProperties properties)
        : base(properties, storage.Get(OfferLastShownKey, 0.0))
    {
        _storage = storage;
        _game = game;
        _properties = properties;
        _type = storage.GetEnum(OfferedTreasureChestTypeKey, TreasureChestType.Silver);
        _lastPurchase = storage.Contains(LastIAPMadeKey) ? Math.Min(storage.Get(LastIAPMadeKey, 0.0), Now) : null;
        game.Get<IAPStore>().PurchaseSucceededEvent += OnPurchased;
    }

    public override OneTimeOfferType OneTimeOfferType => OneTimeOfferType.TreasureChest;

    public KORV2StoreProduct? OriginalChestIAP => TreasureChest?.ShopProductBundle?.NormalStoreProduct;

    public KORV2StoreProduct? DiscountedChestIAP => TreasureChest?.ShopProductBundle?.SaleStoreProduct;

    public bool IsActive => OriginalChestIAP != null && DiscountedChestIAP != null;

    public TreasureChest? TreasureChest => _game.TreasureChestManager.GetTreasureChest(_type);

    /// <summary>Only chests whose waiting time is over are offered.</summary>
    public override bool CanDealBeOffered(int level) =>
        base.CanDealBeOffered(level)
        && (_lastPurchase == null || Now - _lastPurchase >= _properties.IapCooldownSeconds)
        && IsActive && _game.Get<IAPStore>().HasArrived(DiscountedChestIAP!);

    public override void IgnoreOffer() => OnOfferShown();

    /// <summary>Ends the offer. The next one is for the next type of chest.</summary>
    public void OnOfferShown()
    {
        _type = _type switch
        {
            TreasureChestType.Silver => TreasureChestType.Gold,
            TreasureChestType.Gold => TreasureChestType.Diamond,
            _ => TreasureChestType.Silver,
        };
        StopOffer();
    }

    public override StorageDictionary Serialize()
    {
        _storage.SetEnum(OfferedTreasureChestTypeKey, _type);
        _storage.Set(OfferLastShownKey, LastShown);
        _storage.SetOrRemove(LastIAPMadeKey, _lastPurchase);
        return _storage;
    }

    private void OnPurchased(KORV2StoreProduct product)
    {
        _lastPurchase = Now;
        if (product != DiscountedChestIAP)
            return;
        _game.GameStats.OneTimeOfferTreasureChestPurchased(_type, product.FormattedPrice);
        OnOfferShown();
    }
}
