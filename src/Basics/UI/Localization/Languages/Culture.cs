using System.Globalization;

namespace Harborside.Game.UI;

/// <summary>A language of the game.</summary>
/// <param name="identifier">The name in saves, such as "English".</param>
/// <param name="nativeName">The name in the language itself.</param>
/// <param name="names">The locales, such as "en-US". The first one determines the format of numbers and dates.</param>
/// <param name="textAssetName">The file with the translations.</param>
/// <param name="isoCode">The ISO code, such as "en".</param>
public sealed class Culture(
    string identifier, ILocalizedString nativeName, IReadOnlyList<string> names, string? textAssetName, string isoCode)
{
    public string Identifier => identifier;

    public IReadOnlyList<string> Names => names;

    public string? TextAssetName => textAssetName;

    public ILocalizedString NativeName => nativeName;

    public string ISOCode => isoCode;

    public CultureInfo Info { get; } = CultureInfo.GetCultureInfo(names[0], predefinedOnly: true);

    public bool IsRightToLeft => Info.TextInfo.IsRightToLeft;

    /// <summary>Whether the fonts on this computer contain the letters of the language.</summary>
    public bool CanBeShown => Font.Default.CanDraw(NativeName.Translate());

    /// <summary>The translations, loaded at the first access.</summary>
    internal Translations Translations => field ??= Translations.Load(textAssetName);

    public override string ToString() => $"{Info.Name} {TextAssetName} {Identifier} {NativeName}";
}
