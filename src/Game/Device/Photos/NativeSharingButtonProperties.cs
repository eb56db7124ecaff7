using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

/// <summary>The celebrations of which the player can save a picture.</summary>
public enum NativeSharingButtonType
{
    FortuneSpinner = 0,
    Levelup = 1,
    ChallengeReward = 2,
    TreasureChest = 3,
    AdventCalendarReward = 4,
}

[BalancePropertyClass("nativeSharingButtons", IsBaseKey = true)]
[BalanceHiddenProperty("fortuneSpinnerButtonIsEnabled", ParseType = typeof(bool))]
[BalanceHiddenProperty("levelUpButtonIsEnabled", ParseType = typeof(bool))]
[BalanceHiddenProperty("challengeRewardButtonIsEnabled", ParseType = typeof(bool))]
[BalanceHiddenProperty("treasureChestButtonIsEnabled", ParseType = typeof(bool))]
[BalanceHiddenProperty("adventCalendarButtonIsEnabled", ParseType = typeof(bool))]
public sealed class NativeSharingButtonProperties(IPropertyDictionary group, bool areEnabled) : IPropertyGroup<NativeSharingButtonProperties>
{
    private readonly Dictionary<NativeSharingButtonType, bool> _buttons = new()
    {
        [NativeSharingButtonType.FortuneSpinner] = group.GetProperty<bool>("fortuneSpinnerButtonIsEnabled"),
        [NativeSharingButtonType.Levelup] = group.GetProperty<bool>("levelUpButtonIsEnabled"),
        [NativeSharingButtonType.ChallengeReward] = group.GetProperty<bool>("challengeRewardButtonIsEnabled"),
        [NativeSharingButtonType.TreasureChest] = group.GetProperty<bool>("treasureChestButtonIsEnabled"),
        [NativeSharingButtonType.AdventCalendarReward] = group.GetProperty<bool>("adventCalendarButtonIsEnabled"),
    };

    public static NativeSharingButtonProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("nativeSharingButtons"), properties.FeatureFlagProperties.NativeSharingButtonsEnabled);

    public bool IsButtonEnabled(NativeSharingButtonType type) => areEnabled && _buttons[type];
}
