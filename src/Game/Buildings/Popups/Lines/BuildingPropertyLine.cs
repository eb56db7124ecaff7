using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>One property of a building, as shown in its popup.</summary>
public sealed record BuildingPropertyLine(ILocalizedString NameText, Sprite? Icon)
{
    public ILocalizedString? AmountText { get; init; }

    /// <summary>If set, the remaining time of this process is shown as the amount.</summary>
    public ITimingProcess? AmountTimingProcess { get; init; }

    /// <summary>Whether the amount is coloured as a warning, for example because employees are missing.</summary>
    public bool ShowAmountWarning { get; init; }

    /// <summary>Whether the amount is experience, which some events increase.</summary>
    public bool AllowExtraXpIcon { get; init; }

    /// <summary>What the next upgrade adds.</summary>
    public ILocalizedString? UpgradeAmountText { get; init; }

    /// <summary>What the boost of landmarks adds.</summary>
    public ILocalizedString? BoostAmountText { get; init; }
}
