using Harborside.Game.Persistence;

namespace Harborside.Game.Ads;

/// <summary>How often the HUD offers something for a film, and what.</summary>
public sealed class HUDVideoButtonProperties(IPropertyDictionary group) : IPropertyGroup<HUDVideoButtonProperties>
{
    /// <summary>Minutes of play from one offer to the next.</summary>
    public long AvailableIntervalMinutes { get; } = group.GetProperty<long>("availableIntervalMinutes");

    public double AvailableDurationSeconds { get; } = group.GetProperty<double>("availableDurationSeconds");

    /// <summary>After the start of the game, so that nobody is greeted with it.</summary>
    public double ShowAfterSeconds { get; } = group.GetProperty<double>("showAfterSeconds");

    public IReadOnlyList<HUDVideoButtonRewardProperties> RewardProperties { get; } =
        group.GetAllNestedPropertyDictionariesWithType("hudVideoButtonReward", node => new HUDVideoButtonRewardProperties(node));

    public static HUDVideoButtonProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("hudVideoButton"));
}

public sealed class HUDVideoButtonRewardProperties(IPropertyDictionary group)
{
    public string CurrencyType { get; } = group.BaseKey;

    public int MinimumAmount { get; } = group.GetProperty<int>("minimumAmount");

    /// <summary>Never reached, unless it is also the least.</summary>
    public int MaximumAmount { get; } = group.GetProperty<int>("maximumAmount");

    public float Weight { get; } = group.GetProperty<bool>("enabled") ? group.GetProperty<float>("weight") : 0;
}
