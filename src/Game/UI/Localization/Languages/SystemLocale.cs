namespace Harborside.Game.UI;

internal static class SystemLocale
{
    /// <summary>What the player of this machine reads, the preferred language first. English always comes last.</summary>
    public static IReadOnlyList<string> DefaultLanguages { get; set; } =
        Machine.Language is not ("" or "en") and var language ? [language, "en"] : ["en"];
}
