using Harborside.Game.Buildings;
using Harborside.Game.Core;

namespace Harborside.Game.Persistence;

/// <summary>
/// The game data of one session. Every group has one line here: its name in the data and the class that reads it.
/// </summary>
public sealed class Properties(IPropertyDictionaryRoot root, BuildingPropertiesList buildings)
{
    private const string ResourcePath = "Properties/korv2.objects.properties";

    public Properties(PropertyOverrideProviders overrideProviders)
        : this(PropertiesFileParser.LoadProperties(ResourcePath, overrideProviders))
    {
    }

    /// <summary>Builds what other groups refer to, then all groups.</summary>
    public Properties(IPropertyDictionaryRoot root)
        : this(root, BuildingPropertiesList.CreateAll(root))
    {
    }

    public BuildingPropertiesList BuildingPropertiesList => buildings;

    public FeatureFlagProperties FeatureFlagProperties { get; } = new(root.GetPropertyDictionary("featureFlags"));

    public SplashScreenTriggerProperties SplashScreenTriggerProperties { get; } = new(root.GetPropertyDictionary("splashScreen"));

    public SessionRestarterProperties SessionRestarterProperties { get; } = new(root.GetPropertyDictionary("sessionRestarter"));

    public WelcomeSceneSocialButtonsProperties WelcomeSceneSocialButtonsProperties { get; } = new(root.GetPropertyDictionary("socialButtons"));
}
