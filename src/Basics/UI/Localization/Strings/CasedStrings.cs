namespace Harborside.Game.UI;

// Upper and lower case depend on the language; for example, a Turkish i keeps its dot.
internal sealed record RawCapitalizedString(ILocalizedString Original) : ILocalizedString
{
    public string Translate() => Original.Translate().ToUpper(Localization.CurrentCulture.Info);

    public override string ToString() => $"[CapitalizedString={Original}]";
}

internal sealed record RawLowercasedString(ILocalizedString Original) : ILocalizedString
{
    public string Translate() => Original.Translate().ToLower(Localization.CurrentCulture.Info);

    public override string ToString() => $"[LowercasedString={Original}]";
}

/// <summary>A text with its first letter in upper case.</summary>
internal sealed record RawFirstCharCapitalizedString(ILocalizedString Original) : ILocalizedString
{
    public string Translate() => Original.Translate() is [var first, ..] text
        ? Localization.CurrentCulture.Info.TextInfo.ToUpper(first) + text[1..]
        : "";

    public override string ToString() => $"[FirstCharCapitalizedString={Original}]";
}
