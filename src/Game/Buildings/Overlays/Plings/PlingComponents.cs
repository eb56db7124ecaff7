using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The contents of a <see cref="Pling"/>.</summary>
public abstract class PlingComponent : Component;

/// <summary>An amount, and beside it what a multiplier added.</summary>
public sealed class CurrencyPling : PlingComponent
{
    public required CurrencyView CurrencyView { get; init; }

    public required CurrencyViewComponent ExtraCurrencyAmountView { get; init; }

    public required QVBText MultiplierText { get; init; }

    /// <param name="currency">All together.</param>
    /// <param name="multiplier">At least 1.</param>
    public void Initialize(Currency currency, decimal multiplier)
    {
        var basis = currency / multiplier;
        CurrencyView.Initialize(basis);
        ExtraCurrencyAmountView.Initialize(basis * (multiplier - 1));
        MultiplierText.Object.IsActive = multiplier > 1;
        MultiplierText.LocalizedString = Localization.Float(multiplier, 1, showTrailingZeroes: false, NumberFormatting.XTimes);
    }
}

/// <summary>More or fewer of something that a building has.</summary>
public sealed class BuildingPropertyPling : PlingComponent
{
    public required Image Image { get; init; }

    public required QVBText Text { get; init; }

    public void Initialize(BuildingProperty buildingProperty, int diff)
    {
        Image.Sprite = BuildingPropertyAssetCollection.GetAsset(buildingProperty).DefaultIcon;
        Text.LocalizedString = Localization.Integer(Math.Abs(diff), diff >= 1 ? NumberFormatting.PlusX : NumberFormatting.MinusX);
        Text.ApplyStyle(diff >= 1 ? TextStyleType.Outline_GreenOnDarkGreen : TextStyleType.Outline_RedOnDarkRed);
    }
}

public sealed class TextPling : PlingComponent
{
    public required QVBText Text { get; init; }

    public void Initialize(ILocalizedString text, TextStyleType textStyleType)
    {
        Text.LocalizedString = text;
        Text.ApplyStyle(textStyleType);
    }

    public void Initialize(decimal multiplier, TextStyleType textStyleType) =>
        Initialize(Localization.Float(multiplier, 2, showTrailingZeroes: false, NumberFormatting.XTimes), textStyleType);
}
