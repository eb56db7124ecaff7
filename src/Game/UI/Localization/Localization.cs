using System.Runtime.CompilerServices;

namespace Harborside.Game.UI;

/// <summary>
/// The languages of the game, and the translation into the present one. The other parts of this class create the localized strings for the
/// views.
/// </summary>
public static partial class Localization
{
    internal const string LogPrefix = "ORVEL Localization: ";

    private const string FallbackLanguageIdentifier = "English";

    /// <summary>All languages, in the order in which the settings show them.</summary>
    public static IReadOnlyList<Culture> AvailableCultures { get; } = CultureList.Load();

    /// <summary>The language that fits the operating system best.</summary>
    public static Culture CachedDefaultCulture { get; } = GetSystemDefaultCulture();

    /// <summary>The present language. Setting it updates all texts at once.</summary>
    public static Culture CurrentCulture
    {
        get => StoredCulture ??= CachedDefaultCulture;
        set
        {
            if (value == CurrentCulture)
                return;
            if (!AvailableCultures.Contains(value))
                throw new ArgumentException($"{LogPrefix}The specified Culture is not in the list of available cultures");
            StoredCulture = value;
            NotifyListeners();
        }
    }

    private static ref Culture? StoredCulture => ref Application.Current.GetSingleton<StrongBox<Culture?>>().Value;

    private static Translations Fallback { get; } =
        AvailableCultures.FirstOrDefault(culture => culture.Identifier == FallbackLanguageIdentifier)?.Translations ?? new Translations();

    /// <summary>Returns the text of a key: in the present language, otherwise in English, otherwise the key itself.</summary>
    internal static string TranslateInternal(string key)
    {
        if (CurrentCulture.Translations.TryGet(key, out var text))
            return text;
        if (Fallback.TryGet(key, out text))
            Log.Warning($"{LogPrefix}No translation found for '{key}'; falling back to {FallbackLanguageIdentifier}");
        else
            Log.Error($"{LogPrefix}Not even {FallbackLanguageIdentifier} has a translation for {key}");
        return text ?? key;
    }

    internal static string TranslatePluralInternal(string key, long count)
    {
        if (CurrentCulture.Translations.TryGetPlural(key, count, out var text))
            return text;
        if (Fallback.TryGetPlural(key, count, out text))
            Log.Warning($"{LogPrefix}No plural translation found for '{key}'; falling back to {FallbackLanguageIdentifier}");
        else
            Log.Error($"{LogPrefix}Not even {FallbackLanguageIdentifier} has a plural translation for {key}");
        return text ?? key;
    }

    private static Culture GetSystemDefaultCulture()
    {
        var languages = string.Join(", ", SystemLocale.DefaultLanguages);
        foreach (var language in SystemLocale.DefaultLanguages)
        {
            if (AvailableCultures.FirstOrDefault(culture => culture.Speaks(language)) is not { CanBeShown: true } match)
                continue;
            Log.Info($"{LogPrefix}Found perfect lang-locale match: {language}");
            return match;
        }
        var first = AvailableCultures[0];
        Log.Info($"{LogPrefix}No lang-locale match; falling back to {first.Identifier}. (user's preferred languages: {languages})");
        return first;
    }

    private static void NotifyListeners()
    {
        // The text direction may have changed, so all graphics are built again.
        foreach (var graphic in Application.Current.Scenes.FindAll<Graphic>())
            graphic.Change();
        foreach (var listener in Application.Current.Scenes.FindAll<ICultureListener>().ToList())
        {
            try
            {
                listener.OnCultureChanged();
            }
            catch (FormatException exception)
            {
                // Continues with the other listeners, so that a faulty text doesn't leave them in the old language.
                Log.Exception(exception);
            }
        }

        // The texts have new sizes, and views on the left may belong on the right now.
        foreach (var canvas in Application.Current.Scenes.FindAll<Canvas>())
            Application.Current.Canvases.Layout.Change(canvas.Object);
    }
}
