namespace Harborside.Game.Persistence;

/// <summary>Links and identifiers of this game.</summary>
[ProjectPropertiesStorage("game_constants")]
public sealed class GameConstantProjectProperties(PropertyDictionary root) : ProjectProperties(root)
{
    public string CompanyWebsite => GetOptionalValue("companyWebsite", "");

    public string TessaroUrl => GetOptionalValue("tessaroUrl", "");

    public string TermsOfUseUrl => GetOptionalValue("termsOfUseUrl", "");

    public string PrivacyPolicyUrl => GetOptionalValue("privacyPolicyUrl", "");

    public string EnglishConsentNoticeUrl => GetOptionalValue("englishConsentNoticeUrl", "");

    public string GiftCodesUrl => GetOptionalValue("giftCodesUrl", "");

    public string AppID => GetOptionalValue("appId", "");

    public PlatformConstants AndroidConstants { get; } = new("android", root);

    public PlatformConstants iOSConstants { get; } = new("ios", root);

    public PlatformConstants WindowsConstants { get; } = new("windows", root);
}

/// <summary>Values that differ between the stores in which the game is sold.</summary>
public sealed class PlatformConstants(string baseKey, PropertyDictionary root)
{
    private readonly IPropertyDictionary _platform = root.GetPropertyDictionary(baseKey);

    public string StoreIdentifier => GetValue("storeIdentifier");

    public string UpdateUrl => GetValue("updateUrl");

    public string SupportEmail => GetValue("supportEmail");

    public string GetValue(string key) => _platform.GetOptionalProperty(key, "");
}
