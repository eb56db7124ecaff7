namespace Harborside.Game.UI;

internal sealed record FormatString(ILocalizedString Text, IReadOnlyList<ILocalizedString> Arguments) : ILocalizedString
{
    public string Translate()
    {
        var translated = new object[Arguments.Count];
        for (var index = 0; index < translated.Length; index++)
            translated[index] = Arguments[index].Translate();
        return string.Format(Localization.CurrentCulture.Info, Text.Translate(), translated);
    }

    public override string ToString() => $"[FormatString={Text},Args=[{string.Join(";", Arguments)}]]";
}
