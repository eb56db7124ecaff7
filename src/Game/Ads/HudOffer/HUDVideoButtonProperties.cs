using Harborside.Game.Persistence;

namespace Harborside.Game.Ads;

/// <summary>How often the HUD offers a reward for a video, and which rewards there are.</summary>
[BalancePropertyClass("hudVideoButton", IsBaseKey = true)]
public sealed class HUDVideoButtonProperties(IPropertyDictionary group) : IPropertyGroup<HUDVideoButtonProperties>
{
    /// <summary>The time between two offers, in minutes of play.</summary>
    [BalanceProperty("availableIntervalMinutes")]
    public long AvailableIntervalMinutes { get; } = group.GetProperty<long>("availableIntervalMinutes");

    [BalanceProperty("availableDurationSeconds")]
    public double AvailableDurationSeconds { get; } = group.GetProperty<double>("availableDurationSeconds");

    /// <summary>The minimum time from the appearance of the town to a new offer, in seconds.</summary>
    [BalanceProperty("showAfterSeconds")]
    public double ShowAfterSeconds { get; } = group.GetProperty<double>("showAfterSeconds");

    public IReadOnlyList<HUDVideoButtonRewardProperties> RewardProperties { get; } =
        group.GetAllNestedPropertyDictionariesWithType("hudVideoButtonReward", node => new HUDVideoButtonRewardProperties(node));

    public static HUDVideoButtonProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("hudVideoButton"));
}

[BalancePropertyClass("hudVideoButtonReward")]
public sealed class HUDVideoButtonRewardProperties(IPropertyDictionary group)
{
    public string CurrencyType { get; } = group.BaseKey;

    [BalanceProperty("minimumAmount")]
    public int MinimumAmount { get; } = group.GetProperty<int>("minimumAmount");

    /// <summary>The amount is always below this value, unless that equals the minimum.</summary>
    [BalanceProperty("maximumAmount")]
    public int MaximumAmount { get; } = group.GetProperty<int>("maximumAmount");

    [BalanceProperty("enabled")]
    public bool Enabled { get; } = group.GetProperty<bool>("enabled");

    [BalanceProperty("weight")]
    public float Weight { get; } = group.GetProperty<float>("weight");
}
