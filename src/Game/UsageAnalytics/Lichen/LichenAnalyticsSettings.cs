using Harborside.Game.Persistence;

namespace Harborside.Game.UsageAnalytics;

[ProjectPropertiesStorage("lichen_analytics")]
public sealed class LichenAnalyticsSettings(PropertyDictionary root) : ProjectProperties(root)
{
    /// <summary>Names the table of the server that contains the events.</summary>
    public string TablePrefix => GetOptionalValue("tablePrefix", "") is { Length: > 0 } prefix
        ? prefix
        : throw new InvalidDataException("The value for 'tablePrefix' is null or empty.");
}
