namespace Harborside.Game.UI;

/// <summary>A text in a markup tag, for labels whose format has <see cref="TextFormat.HasMarkup"/>.</summary>
internal sealed record StylizedString(ILocalizedString Text, string OpenTag, string CloseTag) : ILocalizedString
{
    public string Translate() => $"<{OpenTag}>{Text.Translate()}</{CloseTag}>";

    public override string ToString() => $"[StylizedString={Text}, OpenTag={OpenTag}, CloseTag={CloseTag}]";
}
