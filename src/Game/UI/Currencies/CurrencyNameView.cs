using Harborside.Game.Economy;

namespace Harborside.Game.UI;

public enum PluralHandling
{
    AlwaysPlural,
    AlwaysSingular,
    BasedOnValue,
}

public sealed class CurrencyNameView : CurrencyViewComponent
{
    public required QVBText NameText { get; init; }

    public PluralHandling PluralHandling { get; init; }

    public override void Initialize(CurrencyType type, long value)
    {
        var settings = CurrencySpriteAssetCollection.GetAsset(type);
        NameText.LocalizedString = PluralHandling == PluralHandling.BasedOnValue
            ? settings.GetLocalization(value)
            : settings.GetLocalization(PluralHandling == PluralHandling.AlwaysPlural);
    }
}
