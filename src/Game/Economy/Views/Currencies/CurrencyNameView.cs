using Harborside.Game.UI;

namespace Harborside.Game.Economy;

public enum PluralHandling
{
    AlwaysPlural = 0,
    AlwaysSingular = 1,
    BasedOnValue = 2,
}

public sealed class CurrencyNameView(QVBText text, PluralHandling plural = PluralHandling.AlwaysPlural) : CurrencyViewComponent(text)
{
    public override void Initialize(CurrencyType type, long value) => text.LocalizedString =
        CurrencySpriteAssetCollection.GetAsset(type).GetLocalization(plural is PluralHandling.BasedOnValue ? value > 1 : plural is PluralHandling.AlwaysPlural);
}
