using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Game data of the one-time offers that follow a new level.</summary>
public sealed record OneTimeOfferProperties(OneTimeOfferBuildingProperties Building, OneTimeOfferTreasureChestProperties TreasureChest)
    : IPropertyGroup<OneTimeOfferProperties>
{
    public static OneTimeOfferProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(
        new OneTimeOfferBuildingProperties(root.GetPropertyDictionary("oneTimeOfferBuilding")),
        new OneTimeOfferTreasureChestProperties(root.GetPropertyDictionary("oneTimeOfferTreasureChest")));
}

public abstract class OneTimeOfferBaseProperties(IPropertyDictionary group)
{
    [BalanceProperty("minimumLevelRequired")]
    public int MinimumLevelRequired { get; } = group.GetProperty<int>("minimumLevelRequired");

    /// <summary>Seconds between two offers of the same type.</summary>
    [BalanceProperty("cooldownSeconds")]
    public int CooldownSeconds { get; } = group.GetProperty<int>("cooldownSeconds");

    [BalanceProperty("enabled")]
    public PersistentProperty<bool> Enabled { get; } = group.GetPersistentProperty<bool>("enabled");
}

/// <summary>
/// Game data of one-time offers of buildings. The discounts are shares of the price. They rise when the player declines, and fall when they
/// buy.
/// </summary>
[BalancePropertyClass("oneTimeOfferBuilding", IsBaseKey = true)]
public sealed class OneTimeOfferBuildingProperties(IPropertyDictionary group) : OneTimeOfferBaseProperties(group)
{
    [BalanceProperty("initialDiscount")]
    public float InitialDiscount { get; } = group.GetProperty<float>("initialDiscount");

    [BalanceProperty("discountIncrement")]
    public float DiscountIncrement { get; } = group.GetProperty<float>("discountIncrement");

    [BalanceProperty("discountDecrement")]
    public float DiscountDecrement { get; } = group.GetProperty<float>("discountDecrement");

    [BalanceProperty("minimumDiscount")]
    public float MinimumDiscount { get; } = group.GetProperty<float>("minimumDiscount");

    [BalanceProperty("maximumDiscount")]
    public float MaximumDiscount { get; } = group.GetProperty<float>("maximumDiscount");

    /// <summary>Seconds until the same building can be offered again.</summary>
    [BalanceProperty("expirationSeconds")]
    public int ExpirationSeconds { get; } = group.GetProperty<int>("expirationSeconds");
}

/// <summary>Game data of one-time offers of chests, which have a shorter waiting time than usual.</summary>
[BalancePropertyClass("oneTimeOfferTreasureChest", IsBaseKey = true)]
public sealed class OneTimeOfferTreasureChestProperties(IPropertyDictionary group) : OneTimeOfferBaseProperties(group)
{
    /// <summary>Seconds after taking a store product in which no chest is offered.</summary>
    [BalanceProperty("iapCooldownSeconds")]
    public int IapCooldownSeconds { get; } = group.GetProperty<int>("iapCooldownSeconds");
}
