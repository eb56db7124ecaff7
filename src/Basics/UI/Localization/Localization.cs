namespace Harborside.Game.UI;

/// <summary>
/// The languages of the game, and the translation into the present one. The other parts of this class create the localized strings for the
/// views.
/// </summary>
public static partial class Localization
{
    internal const string LogPrefix = "ORVEL Localization: ";

    private const string FallbackLanguageIdentifier = "English";

    /// <summary>Raised with the new language when all views show it. Views implement <see cref="ICultureListener"/> instead.</summary>
    public static event Action<Culture>? CurrentCultureChangedEvent
    {
        add => Present.ChangedEvent += value;
        remove => Present.ChangedEvent -= value;
    }

    /// <summary>All languages, in the order in which the settings show them.</summary>
    public static IReadOnlyList<Culture> AvailableCultures { get; } = CultureList.Load();

    /// <summary>The language that fits the operating system best.</summary>
    public static Culture CachedDefaultCulture { get; } = FindCulture(SystemLocale.DefaultLanguages);

    /// <summary>The present language. Setting it updates all texts at once.</summary>
    public static Culture CurrentCulture
    {
        get => Present.Culture ??= CachedDefaultCulture;
        set
        {
            ArgumentNullException.ThrowIfNull(value);
            if (value == CurrentCulture)
                return;
            if (!ContainsCulture(value))
                throw new ArgumentException($"{LogPrefix}The specified Culture is not in the list of available cultures");
            Present.Culture = value;
            NotifyListeners();
            Present.RaiseChanged(value);
        }
    }

    /// <summary>Whether the present language is Arabic or Farsi.</summary>
    public static bool IsCurrentCultureArabic => CurrentCulture.Info.TwoLetterISOLanguageName is "ar" or "fa";

    private static PresentCulture Present => Application.Current.GetSingleton<PresentCulture>();

    private static Translations Fallback { get; } =
        AvailableCultures.FirstOrDefault(culture => culture.Identifier == FallbackLanguageIdentifier)?.Translations ?? new Translations();

    public static bool ContainsCulture(string identifier) => AvailableCultures.Any(culture => culture.Identifier == identifier);

    public static bool ContainsCulture(Culture culture) => AvailableCultures.Contains(culture);

    /// <summary>Whether a key has a text, in the present language or in English.</summary>
    public static bool ContainsKey(string key) => CurrentCulture.Translations.TryGet(key, out _) || Fallback.TryGet(key, out _);

    /// <summary>Splits a locale such as "nl-BE" into the language and the country, if it has one.</summary>
    public static (string Language, string? Country) SplitLocale(string locale)
    {
        var separator = locale.IndexOf('-');
        if (separator < 0)
            separator = locale.IndexOf('_');
        return separator < 0 ? (locale, null) : (locale[..separator], locale[(separator + 1)..]);
    }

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

    /// <summary>Finds the language that fits best. The right country counts more than the order of the locales.</summary>
    /// <param name="locales">The locales of the player, the preferred one first.</param>
    internal static Culture FindCulture(IReadOnlyList<string> locales)
    {
        Culture? partialMatch = null;
        foreach (var locale in locales.Where(locale => locale.Length > 0))
        {
            var (language, country) = SplitLocale(locale);
            foreach (var (culture, name) in AvailableCultures.SelectMany(culture => culture.Names.Select(name => (culture, SplitLocale(name)))))
            {
                if (name.Language != language || !culture.CanBeShown)
                    continue;
                if (country == null || country == name.Country)
                {
                    Log.Info($"{LogPrefix}Found perfect lang-locale match: {locale}");
                    return culture;
                }
                partialMatch ??= culture;
            }
        }
        var (result, preferred) = (partialMatch ?? AvailableCultures[0], $"(user's preferred languages: {string.Join(", ", locales)})");
        Log.Info(partialMatch != null
            ? $"{LogPrefix}Found partial lang-locale match: {result.Identifier} {preferred}"
            : $"{LogPrefix}No lang-locale match; falling back to {result.Identifier}. {preferred}");
        return result;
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

    private sealed class PresentCulture
    {
        public event Action<Culture>? ChangedEvent;

        public Culture? Culture { get; set; }

        public void RaiseChanged(Culture culture) => ChangedEvent?.Invoke(culture);
    }
}
