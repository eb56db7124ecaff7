namespace Harborside.Game.UI;

// Upper and lower case depend on the language; for example, a Turkish i keeps its dot.
internal sealed record RawCapitalizedString(ILocalizedString Original) : ILocalizedString
{
    public string Translate() => Original.Translate().ToUpper(Localization.CurrentCulture.Info);
}

internal sealed record RawLowercasedString(ILocalizedString Original) : ILocalizedString
{
    public string Translate() => Original.Translate().ToLower(Localization.CurrentCulture.Info);
}

/// <summary>A text with its first letter in upper case.</summary>
internal sealed record RawFirstCharCapitalizedString(ILocalizedString Original) : ILocalizedString
{
    public string Translate() => Original.Translate() is [var first, ..] text
        ? Localization.CurrentCulture.Info.TextInfo.ToUpper(first) + text[1..]
        : "";
}
