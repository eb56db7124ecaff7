using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>The store for which this version was built.</summary>
public enum PlatformType
{
    Playstore = 0,
    IOS = 1,
    WSA = 2,
}

/// <summary>Constants of this build, and web addresses that the game opens.</summary>
public static class QVBGameConstants
{
    /// <summary>The name of <see cref="CurrentPlatformType"/> on the servers.</summary>
    public const string CurrentPlatform = "PLAYSTORE";

    /// <summary>The code of this game on the publisher's other servers.</summary>
    public const string ShortCode = "KORV2";

    /// <summary>The scheme of links that open the game.</summary>
    public const string LinkScheme = "harborside";

    /// <summary>Increases with every version.</summary>
    public const int BuildNumber = 89664;

    public static PlatformType CurrentPlatformType => PlatformType.Playstore;

    public static string VersionString => $"{QVBGameVersion.GetCurrentVersion()} (Build {BuildNumber})";

    public static ILocalizedString GameTitleLocalization { get; } = Localization.Literal("Harborside");

    public static string AppID => Settings.AppID;

    public static string CompanyWebsite => Settings.TessaroUrl;

    public static string TermsOfUseUrl => Settings.TermsOfUseUrl;

    public static string PrivacyPolicyUrl => Settings.PrivacyPolicyUrl;

    /// <summary>Where newer versions are available.</summary>
    public static string UpdateUrl => Settings.AndroidConstants.UpdateUrl;

    public static string StoreIdentifier => Settings.AndroidConstants.StoreIdentifier;

    public static string PlatformSpecificSupportEmailAddress => Settings.AndroidConstants.SupportEmail;

    private static GameConstantProjectProperties Settings => ProjectPropertiesManager.GetProperties<GameConstantProjectProperties>();

    public static ILocalizedString GameVersionLocalization(bool includeBuild) => Localization.Format(
        Localization.Key("your_game_version"),
        Localization.Literal(includeBuild ? VersionString : $"{QVBGameVersion.GetCurrentVersion()}"));

    /// <summary>
    /// The link for an e-mail to the support team. It contains the player's text, followed by the data that the team needs.
    /// </summary>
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
