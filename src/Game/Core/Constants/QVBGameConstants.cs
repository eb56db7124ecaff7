using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>The store for which the game was built.</summary>
public enum PlatformType
{
    Playstore = 0,
    IOS = 1,
    WSA = 2,
}

/// <summary>Facts about this build of the game, and the addresses that it opens.</summary>
public static class QVBGameConstants
{
    /// <summary>What the servers call <see cref="CurrentPlatformType"/>.</summary>
    public const string CurrentPlatform = "PLAYSTORE";

    /// <summary>What the makers' other servers call the game.</summary>
    public const string ShortCode = "KORV2";

    /// <summary>How links begin that belong to the game.</summary>
    public const string LinkScheme = "harborside";

    /// <summary>Every version has a higher one.</summary>
    public const int BuildNumber = 89664;

    public static PlatformType CurrentPlatformType => PlatformType.Playstore;

    public static string VersionString => $"{QVBGameVersion.GetCurrentVersion()} (Build {BuildNumber})";

    public static ILocalizedString GameTitleLocalization { get; } = Localization.Literal("Harborside");

    public static string AppID => Settings.AppID;

    public static string CompanyWebsite => Settings.TessaroUrl;

    public static string TermsOfUseUrl => Settings.TermsOfUseUrl;

    public static string PrivacyPolicyUrl => Settings.PrivacyPolicyUrl;

    /// <summary>Where a newer version can be had.</summary>
    public static string UpdateUrl => Settings.AndroidConstants.UpdateUrl;

    public static string StoreIdentifier => Settings.AndroidConstants.StoreIdentifier;

    public static string PlatformSpecificSupportEmailAddress => Settings.AndroidConstants.SupportEmail;

    private static GameConstantProjectProperties Settings => ProjectPropertiesManager.GetProperties<GameConstantProjectProperties>();

    public static ILocalizedString GameVersionLocalization(bool includeBuild) => Localization.Format(
        Localization.Key("your_game_version"),
        Localization.Literal(includeBuild ? VersionString : $"{QVBGameVersion.GetCurrentVersion()}"));

    /// <summary>A mail to the support, with all that it needs to know below the player's own words.</summary>
    public static string GetSupportEmailString(string playerId, string feedback)
    {
        var body =
            $"""
            {Localization.Key("dear_customer_support").Translate()}

            {feedback}

            ###{Localization.Key("dont_remove_support_ids").Translate()}###
            PlayerId: {playerId}
            Game Version: {VersionString}


            """;
        var subject = Uri.EscapeDataString("Harborside Support Request");
        return $"mailto:{PlatformSpecificSupportEmailAddress}?subject={subject}&body={Uri.EscapeDataString(body)}";
    }
}
