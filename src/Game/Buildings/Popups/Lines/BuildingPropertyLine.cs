using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>One figure of a building, as players read it.</summary>
public sealed record BuildingPropertyLine(ILocalizedString NameText, Sprite? Icon)
{
    public ILocalizedString? AmountText { get; init; }

    /// <summary>Where there is one, the amount is the time that it still takes.</summary>
    public ITimingProcess? AmountTimingProcess { get; init; }

    /// <summary>Whether the building could have more.</summary>
    public bool ShowAmountWarning { get; init; }

    /// <summary>Whether it is experience, of which there is more during some events.</summary>
    public bool AllowExtraXpIcon { get; init; }

    /// <summary>What the next level adds.</summary>
    public ILocalizedString? UpgradeAmountText { get; init; }

    /// <summary>What landmarks add.</summary>
    public ILocalizedString? BoostAmountText { get; init; }
}
