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
    public int MinimumLevelRequired { get; } = group.GetProperty<int>("minimumLevelRequired");

    /// <summary>Seconds between two offers of the same type.</summary>
    public int CooldownSeconds { get; } = group.GetProperty<int>("cooldownSeconds");

    public bool Enabled { get; } = group.GetProperty<bool>("enabled");
}

/// <summary>
/// Game data of one-time offers of buildings. The discounts are shares of the price. They rise when the player declines, and fall when they
/// buy.
/// </summary>
[BalancePropertyClass("oneTimeOfferBuilding", IsBaseKey = true)]
public sealed class OneTimeOfferBuildingProperties(IPropertyDictionary group) : OneTimeOfferBaseProperties(group)
{
    public float InitialDiscount { get; } = group.GetProperty<float>("initialDiscount");

    public float DiscountIncrement { get; } = group.GetProperty<float>("discountIncrement");

    public float DiscountDecrement { get; } = group.GetProperty<float>("discountDecrement");

    public float MinimumDiscount { get; } = group.GetProperty<float>("minimumDiscount");

    public float MaximumDiscount { get; } = group.GetProperty<float>("maximumDiscount");

    /// <summary>Seconds until the same building can be offered again.</summary>
    public int ExpirationSeconds { get; } = group.GetProperty<int>("expirationSeconds");
}

/// <summary>Game data of one-time offers of chests, which have a shorter waiting time than usual.</summary>
[BalancePropertyClass("oneTimeOfferTreasureChest", IsBaseKey = true)]
public sealed class OneTimeOfferTreasureChestProperties(IPropertyDictionary group) : OneTimeOfferBaseProperties(group)
{
    /// <summary>Seconds after taking a store product in which no chest is offered.</summary>
    public int IapCooldownSeconds { get; } = group.GetProperty<int>("iapCooldownSeconds");
}
