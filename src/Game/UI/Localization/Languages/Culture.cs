using System.Globalization;

namespace Harborside.Game.UI;

/// <summary>A language in which the game can be played.</summary>
/// <param name="identifier">Its name in saves, such as "English".</param>
/// <param name="names">Locales, such as "en-US". The first one decides how numbers and dates are written.</param>
/// <param name="textAssetName">The file of its translations.</param>
/// <param name="isoCode">Short, such as "en".</param>
public sealed class Culture(
    string identifier, ILocalizedString nativeName, IReadOnlyList<string> names, string? textAssetName, string isoCode)
{
    public string Identifier => identifier;

    public ILocalizedString NativeName => nativeName;

    public string ISOCode => isoCode;

    public CultureInfo Info { get; } = CultureInfo.GetCultureInfo(names[0], predefinedOnly: true);

    public bool IsRightToLeft => Info.TextInfo.IsRightToLeft;

    /// <summary>Whether this machine has its letters.</summary>
    public bool CanBeShown => Font.Default.CanDraw(NativeName.Translate());

    /// <summary>Read when it is first asked for, and then kept.</summary>
    internal Translations Translations => field ??= Translations.Load(textAssetName);

    /// <param name="language">In two letters.</param>
    public bool Speaks(string language) => names.Any(name => name.Split('-', '_')[0] == language);
}
