namespace Harborside.Game.UI;

internal sealed record RawDateTimeString(DateTime Time, string Pattern) : ILocalizedString
{
    public string Translate() => Time.ToString(Pattern, Localization.CurrentCulture.Info);

    public override string ToString() => FormattableString.Invariant($"[Date={Time},Format={Pattern}]");
}
