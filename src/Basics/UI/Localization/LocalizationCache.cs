namespace Harborside.Game.UI;

/// <summary>Texts that several views show.</summary>
public static class LocalizationCache
{
    public static ILocalizedString Unknown { get; } = Localization.Key("unknown");

    /// <summary>The name of the reporter who guides the player.</summary>
    public static ILocalizedString Alice { get; } = Localization.Key("reporter_alice");
}
