namespace Harborside.Game.UI;

internal sealed record LocalizedJoin(ILocalizedString Separator, IReadOnlyList<ILocalizedString> Texts) : ILocalizedString
{
    public string Translate() => string.Join(Separator.Translate(), Texts.Select(text => text.Translate()));

    public override string ToString() => $"[Concat={string.Join(";", Texts)}]";
}
