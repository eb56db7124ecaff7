namespace Harborside.Game.UI;

internal sealed record RawKeyString(string Key, long? Count = null) : ILocalizedString
{
    public string Translate() =>
        Count is { } count ? Localization.TranslatePluralInternal(Key, count) : Localization.TranslateInternal(Key);

    public override string ToString() => Count is { } count ? $"[KeyString={Key},Count={count}]" : $"[KeyString={Key}]";
}
