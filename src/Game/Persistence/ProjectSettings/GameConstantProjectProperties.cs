namespace Harborside.Game.Persistence;

/// <summary>Links and identifiers of this game.</summary>
[ProjectPropertiesStorage("game_constants")]
public sealed class GameConstantProjectProperties(ProjectPropertyDictionary root) : ProjectProperties(root)
{
    public string TessaroUrl => GetOptionalValue("tessaroUrl", "");

    public string TermsOfUseUrl => GetOptionalValue("termsOfUseUrl", "");

    public string PrivacyPolicyUrl => GetOptionalValue("privacyPolicyUrl", "");

    public string AppID => GetOptionalValue("appId", "");

    public PlatformConstants AndroidConstants { get; } = new(root.GetNestedPropertyDictionary("android"));
}

/// <summary>Values that differ between the stores in which the game is sold.</summary>
public sealed class PlatformConstants(ProjectPropertyDictionary platform)
{
    public string StoreIdentifier => platform.GetOptionalProperty("storeIdentifier", "");

    public string UpdateUrl => platform.GetOptionalProperty("updateUrl", "");

    public string SupportEmail => platform.GetOptionalProperty("supportEmail", "");
}
