using System.Text.Json;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>
/// The pictures, names and button styles of all currencies. Buttons with prices in cash are green, in gold golden, and all others blue.
/// </summary>
public static class CurrencySpriteAssetCollection
{
    /// <summary>The currencies that the player collects for a particular purpose.</summary>
    public static readonly IReadOnlyList<CurrencyType> CollectedCurrencies =
    [
        CurrencyType.SilverKey, CurrencyType.GoldKey, CurrencyType.DiamondKey, CurrencyType.Token, CurrencyType.Shovel,
        CurrencyType.FriendPoint,
    ];

    private static readonly Dictionary<CurrencyType, CurrencyAssetSettings> Settings =
        Enum.GetValues<CurrencyType>().ToDictionary(type => type, Create);

    /// <summary>Raised when an event has changed the pictures and names of a currency, or they have been reset.</summary>
    public static event Action AssetChangedEvent
    {
        add => Replaced.ChangedEvent += value;
        remove => Replaced.ChangedEvent -= value;
    }

    private static ReplacedAssets Replaced => Application.Current.GetSingleton<ReplacedAssets>();

    public static CurrencyAssetSettings GetAsset(CurrencyType type) => Replaced.Find(type) ?? Settings[type];

    /// <summary>Returns what a collected currency is for, or null for other currencies such as cash.</summary>
    public static ILocalizedString? GetPurpose(CurrencyType type) => CollectedCurrencies.Contains(type) ? GetAsset(type).Use : null;

    /// <summary>
    /// Returns where to get the keys that the player lacks for a price. Null if there are enough, or the price isn't in keys.
    /// </summary>
    public static ILocalizedString? GetSource(Currency price, Balance balance)
    {
        var type = price.ToCurrencyType();
        return type is CurrencyType.SilverKey or CurrencyType.GoldKey or CurrencyType.DiamondKey && !balance.CanAfford(price)
            ? Localization.Format(GetAsset(type).Source, Localization.Integer(balance.GetValue(type)), Localization.Integer(price.Value))
            : null;
    }

    /// <summary>Replaces the pictures and names of a currency by those of an event.</summary>
    public static void UpdateAsset(RemoteCurrencySprites sprites) =>
        Replaced.Set(sprites.CurrencyType, Settings[sprites.CurrencyType].With(sprites));

    /// <summary>Restores the usual pictures and names after an event.</summary>
    public static void ResetAsset(CurrencyType type) => Replaced.Set(type, null);

    public static CurrencyAssetSettings GetAsset(Currency currency)
    {
        var type = currency.ToCurrencyType();
        if (type != CurrencyType.Unknown)
            return GetAsset(type);
        if (RemoteCurrencySpriteAssetCollection.Find(currency.Name) is { } asset)
            return asset;
        Log.Error($"No currency sprites available for currency: {currency.Name}");
        return GetAsset(type);
    }

    public static bool IsRemoteCurrency(string name) => GetAsset(new Currency(name, 0)).IsRemoteCurrency;

    /// <inheritdoc cref="CurrencyAssetSettings.GetPackSpriteData"/>
    public static Sprite GetCurrencyPackSprite(Currency currency, int index) => GetAsset(currency).GetPackSprite(index);

    /// <summary>Returns the title of a pack in the shop.</summary>
    public static ILocalizedString GetCurrencyPackLocalization(CurrencyType type, int index) =>
        Localization.Format(Localization.Key(GetAsset(type).GetPackTitleLocalizationKey(index)), GetAsset(type).PluralName);

    public static Sprite? GetCurrencySprite(Currency currency, CurrencySpriteType sprite) =>
        GetCurrencySprite(currency.ToCurrencyType(), sprite);

    public static Sprite? GetCurrencySprite(TreasureChestType type, CurrencySpriteType sprite) =>
        GetCurrencySprite(type.ToCurrencyType(), sprite);

    public static Sprite? GetCurrencySprite(CurrencyType type, CurrencySpriteType sprite)
    {
        if (type == CurrencyType.Unknown)
        {
            Log.Error($"No currency sprite available for CurrencyType: {type}");
            return null;
        }
        return sprite == CurrencySpriteType.Special ? GetAsset(type).SpecialSprite : GetAsset(type).DefaultSprite;
    }

    /// <summary>The name of the currency's icon, without "icon-". Unless this table says otherwise, it is the name of the currency.</summary>
    internal static string GetIconName(CurrencyType type) => type switch
    {
        CurrencyType.XP or CurrencyType.LevelUp or CurrencyType.LevelPercentage or CurrencyType.Unknown => "experience",
        CurrencyType.GoldKey => "goldenKey",
        CurrencyType.FriendPoint => "postcard",
        CurrencyType.WoodenTreasureChest => "woodenChest",
        CurrencyType.SilverTreasureChest => "silverChest",
        CurrencyType.GoldTreasureChest => "goldChest",
        CurrencyType.DiamondTreasureChest => "diamondChest",
        CurrencyType.WeeklyChallengeEventScore => "stopwatch",
        CurrencyType.EventIsland_Currency1 => "shell",
        CurrencyType.EventIsland_Crane => "crane",
        _ => JsonNamingPolicy.CamelCase.ConvertName(type.ToCurrencyString()),
    };

    private static CurrencyAssetSettings Create(CurrencyType type)
    {
        var (large, small) = type switch
        {
            CurrencyType.Cash => (ButtonStyleType.RectangleLarge_Green, ButtonStyleType.RectangleSmall_Green),
            CurrencyType.Gold => (ButtonStyleType.RectangleLarge_Gold, ButtonStyleType.RectangleSmall_Gold),
            _ => (ButtonStyleType.RectangleLarge_Blue, ButtonStyleType.RectangleSmall_Blue),
        };
        var nameKey = $"currencytype_{type.ToCurrencyString().ToLowerInvariant()}";
        return new CurrencyAssetSettings(GetIconName(type), nameKey, FrameOf(type), large, small);
    }

    private static FrameStyleType FrameOf(CurrencyType type) => type switch
    {
        CurrencyType.Cash => FrameStyleType.Currency_Cash,
        CurrencyType.Gold => FrameStyleType.Currency_Gold,
        CurrencyType.WoodenTreasureChest => FrameStyleType.Currency_WoodenChest,
        CurrencyType.SilverTreasureChest => FrameStyleType.Currency_SilverChest,
        CurrencyType.GoldTreasureChest => FrameStyleType.Currency_GoldChest,
        CurrencyType.DiamondTreasureChest => FrameStyleType.Currency_DiamondChest,
        _ => FrameStyleType.Currency_Generic,
    };

    /// <summary>The pictures and names that events have replaced.</summary>
    private sealed class ReplacedAssets
    {
        private readonly Dictionary<CurrencyType, CurrencyAssetSettings?> _assets = [];

        public event Action? ChangedEvent;

        public CurrencyAssetSettings? Find(CurrencyType type) => _assets.GetValueOrDefault(type);

        public void Set(CurrencyType type, CurrencyAssetSettings? asset)
        {
            _assets[type] = asset;
            ChangedEvent?.Invoke();
        }
    }
}
