namespace Harborside.Game.UI;

internal sealed record RawPercentageString(float Percentage, int Decimals) : ILocalizedString
{
    public string Translate() =>
        Localization.Format(Localization.Key("percentage"), Localization.Float(Percentage, Decimals, showTrailingZeroes: false)).Translate();

    public override string ToString() => FormattableString.Invariant($"[PercantageString={Percentage},Decimals={Decimals}]");
}
