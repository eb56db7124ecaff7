using Harborside.Game.Persistence;
using Harborside.Game.UI;
using Harborside.Protocol;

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

    /// <summary>The fields in the address of the page with gift codes.</summary>
    public const string FriendCodeId = "friendcode", GiftCodeId = "giftcode";

    /// <summary>Names of ways to sign in, which aren't translated.</summary>
    public const string GooglePlayText = "Google Play", GameCenterText = "Game Center", NotAvailableText = "NOT AVAILABLE";

    /// <summary>The layer of people, vehicles and signs that can be clicked.</summary>
    public const string GridObjectsLayer = "GridObjects";

    /// <summary>The layer of the robbers and the police cars that hunt them.</summary>
    public const string CatchingCrooksObjectsLayer = "CatchingCrooks";

#if DEBUG
    private const string BuildKind = "Debug ";
#else
    private const string BuildKind = "";
#endif

    public static PlatformType CurrentPlatformType => PlatformType.Playstore;

    public static string VersionString => $"{QVBGameVersion.GetCurrentVersion()} ({BuildKind}Build {BuildNumber})";

    public static string AppID => ProjectProperties.AppID;

    public static string CompanyWebsite => ProjectProperties.TessaroUrl;

    public static string EnglishConsentNoticeUrl => ProjectProperties.EnglishConsentNoticeUrl;

    public static string TermsOfUseUrl => ProjectProperties.TermsOfUseUrl;

    /// <summary>A page with gift codes; empty if there is none.</summary>
    public static string GiftCodesUrl => ProjectProperties.GiftCodesUrl;

    public static string PrivacyPolicyUrl => ProjectProperties.PrivacyPolicyUrl;

    /// <summary>Where newer versions are available.</summary>
    public static string UpdateUrl => ProjectProperties.AndroidConstants.UpdateUrl;

    public static string StoreIdentifier => ProjectProperties.AndroidConstants.StoreIdentifier;

    public static string PlatformSpecificSupportEmailAddress => ProjectProperties.AndroidConstants.SupportEmail;

    public static GameConstantProjectProperties ProjectProperties => ProjectPropertiesManager.GetProperties<GameConstantProjectProperties>();

    extension(QVBUtilities)
    {
        public static ILocalizedString GameVersionLocalization(bool includeBuild) => Localization.Format(
            Localization.Key("your_game_version"),
            Localization.Literal(includeBuild ? VersionString : $"{QVBGameVersion.GetCurrentVersion()}"));
    }

    /// <summary>The name of a way to sign in, for texts such as "Sign in with …".</summary>
    public static ILocalizedString GetSocialName(TavrinAuthenticationType type) => type switch
    {
        TavrinAuthenticationType.UsernamePassword => Localization.Key("your_account"),
        TavrinAuthenticationType.GooglePlay => Localization.Literal(GooglePlayText),
        TavrinAuthenticationType.GameCenter => Localization.Literal(GameCenterText),
        _ => Localization.Literal(NotAvailableText),
    };

    /// <summary>Like <see cref="GetSocialName"/>, for buttons that sign in.</summary>
    public static ILocalizedString GetSocialLoginName(TavrinAuthenticationType type) =>
        type is TavrinAuthenticationType.UsernamePassword ? Localization.Key("social_login") : GetSocialName(type);

    /// <param name="giftCode">Empty if the player enters the code on the page.</param>
    public static string GetGiftCodeUrl(string friendCode, string giftCode = "")
    {
        var address = new URLBuilder(GiftCodesUrl).AddParameter(FriendCodeId, friendCode);
        if (giftCode != "")
            address.AddParameter(GiftCodeId, Uri.EscapeDataString(giftCode));
        return address.ToString();
    }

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
        return new URLBuilder($"mailto:{PlatformSpecificSupportEmailAddress}")
            .AddParameter("subject", Uri.EscapeDataString("Harborside Support Request"))
            .AddParameter("body", Uri.EscapeDataString(body))
            .ToString();
    }
}
