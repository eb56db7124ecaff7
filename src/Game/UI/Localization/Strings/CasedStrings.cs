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

/// <summary>A word of a sentence, standing for itself.</summary>
internal sealed record RawFirstCharCapitalizedString(ILocalizedString Original) : ILocalizedString
{
    public string Translate() => Original.Translate() is [var first, ..] text
        ? Localization.CurrentCulture.Info.TextInfo.ToUpper(first) + text[1..]
        : "";
}
