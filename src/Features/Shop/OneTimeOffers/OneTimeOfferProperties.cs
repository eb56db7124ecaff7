using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>When players are offered something for once after a new level.</summary>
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

    /// <summary>Between two offers of the same kind.</summary>
    public int CooldownSeconds { get; } = group.GetProperty<int>("cooldownSeconds");

    public bool Enabled { get; } = group.GetProperty<bool>("enabled");
}

/// <summary>A building for less gold. Whoever declines gets more off the next time. Discounts are shares of the price.</summary>
[BalancePropertyClass("oneTimeOfferBuilding", IsBaseKey = true)]
[BalanceRangeProperties("minimumDiscount", "maximumDiscount")]
public sealed class OneTimeOfferBuildingProperties(IPropertyDictionary group) : OneTimeOfferBaseProperties(group)
{
    public float InitialDiscount { get; } = group.GetProperty<float>("initialDiscount");

    public float DiscountIncrement { get; } = group.GetProperty<float>("discountIncrement");

    public float DiscountDecrement { get; } = group.GetProperty<float>("discountDecrement");

    public float MinimumDiscount { get; } = group.GetProperty<float>("minimumDiscount");

    public float MaximumDiscount { get; } = group.GetProperty<float>("maximumDiscount");

    /// <summary>For so long no building is offered again.</summary>
    public int ExpirationSeconds { get; } = group.GetProperty<int>("expirationSeconds");
}

/// <summary>A chest that comes sooner.</summary>
[BalancePropertyClass("oneTimeOfferTreasureChest", IsBaseKey = true)]
public sealed class OneTimeOfferTreasureChestProperties(IPropertyDictionary group) : OneTimeOfferBaseProperties(group)
{
    /// <summary>For so long whoever took something from the store is left alone.</summary>
    public int IapCooldownSeconds { get; } = group.GetProperty<int>("iapCooldownSeconds");
}
