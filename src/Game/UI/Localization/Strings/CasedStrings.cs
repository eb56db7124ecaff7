namespace Harborside.Game.UI;

// By the rules of the language: a Turkish i keeps its dot.
internal sealed record RawCapitalizedString(ILocalizedString Original) : ILocalizedString
{
    public string Translate() => Original.Translate().ToUpper(Localization.CurrentCulture.Info);
}

internal sealed record RawLowercasedString(ILocalizedString Original) : ILocalizedString
{
    public string Translate() => Original.Translate().ToLower(Localization.CurrentCulture.Info);
}
