namespace Harborside.Game.UI;

internal static class SystemLocale
{
    /// <summary>The languages of the operating system in order of preference. English is always included.</summary>
    public static IReadOnlyList<string> DefaultLanguages { get; set; } =
        Machine.Language is not ("" or "en") and var language ? [language, "en"] : ["en"];
}
