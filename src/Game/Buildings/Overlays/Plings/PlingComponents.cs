using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The contents of a <see cref="Pling"/>: an icon and a number, without a background.</summary>
public abstract class PlingComponent : Component
{
    protected const float IconSize = 46;
}

/// <summary>An amount of a currency, and beside it the part that a multiplier has added.</summary>
public sealed class CurrencyPling : PlingComponent
{
    private readonly CurrencyView _basis;
    private readonly CurrencyAmountView _extra;
    private readonly QVBText _multiplier = Build.Strong().White(Tone.Purple);

    public CurrencyPling()
    {
        var icon = Build.Icon(size: IconSize);
        var amount = Build.Heading().White();
        var extra = Build.Strong().White(Tone.Gold);
        var row = Build.Row(12, icon, amount, extra, _multiplier).Object;
        _basis = row.Add(new CurrencyView(
            new CurrencyIconView(icon), new CurrencyAmountView(amount) { NumberFormatting = NumberFormatting.PlusX }));
        _extra = new CurrencyAmountView(extra) { NumberFormatting = NumberFormatting.PlusX, ZeroHandling = ZeroHandling.Hide };
        row.Add(this);
    }

    /// <param name="currency">The total, including that part.</param>
    /// <param name="multiplier">At least 1.</param>
    public void Initialize(Currency currency, decimal multiplier)
    {
        // Rounded to the nearest amount, so that a gain of 1 isn't shown as 0.
        var basis = currency * (1 / multiplier);
        _basis.Initialize(basis);
        _extra.Initialize(currency - basis.Value);
        _multiplier.Object.IsActive = multiplier > 1;
        _multiplier.LocalizedString = Localization.Float(multiplier, 1, showTrailingZeroes: false, NumberFormatting.XTimes);
    }
}

/// <summary>The change of a building's property, such as its number of employees.</summary>
public sealed class BuildingPropertyPling : PlingComponent
{
    private readonly Image _icon = Build.Icon(size: IconSize);
    private readonly QVBText _text = Build.Heading().White();

    public BuildingPropertyPling() => Build.Row(4, _icon, _text).Object.Add(this);

    public void Initialize(BuildingProperty buildingProperty, int diff)
    {
        _icon.Sprite = BuildingPropertyAssetCollection.GetAsset(buildingProperty).DefaultIcon;
        _text.LocalizedString = Localization.Integer(Math.Abs(diff), diff >= 1 ? NumberFormatting.PlusX : NumberFormatting.MinusX);
        _text.ApplyStyle(diff >= 1 ? TextStyleType.Outline_GreenOnDarkGreen : TextStyleType.Outline_RedOnDarkRed);
    }
}

public sealed class TextPling : PlingComponent
{
    private readonly QVBText _text = Build.Heading().White();

    public TextPling() => Build.Row(0, _text).Object.Add(this);

    public void Initialize(ILocalizedString text, TextStyleType textStyleType)
    {
        _text.LocalizedString = text;
        _text.ApplyStyle(textStyleType);
    }

    public void Initialize(decimal multiplier, TextStyleType textStyleType) =>
        Initialize(Localization.Float(multiplier, 2, showTrailingZeroes: false, NumberFormatting.XTimes), textStyleType);
}
