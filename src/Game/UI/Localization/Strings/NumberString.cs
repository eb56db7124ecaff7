namespace Harborside.Game.UI;

internal sealed record NumberString(IFormattable Number, string Pattern) : ILocalizedString
{
    public string Translate() => Number.ToString(Pattern, Localization.CurrentCulture.Info);
}
