namespace Harborside.Game.UI;

internal sealed record RawLiteralString(string Text) : ILocalizedString
{
    public string Translate() => Text;

    public override string ToString() => $"[Literal={Text}]";
}
