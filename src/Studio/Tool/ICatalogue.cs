using System.Reflection;

namespace Harborside.Studio;

/// <summary>
/// A list of assets, declared next to the code that makes them. The studio finds all implementations by reflection, so that there is no
/// central list in which changes would conflict.
/// </summary>
public interface ICatalogue
{
    IEnumerable<IStudioWork> Works { get; }
}

public static class Catalogue
{
    /// <summary>All assets of the studio, by category and name.</summary>
    public static IReadOnlyList<IStudioWork> All { get; } =
    [
        .. Assembly.GetExecutingAssembly().GetTypes()
            .Where(t => t is { IsClass: true, IsAbstract: false } && t.IsAssignableTo(typeof(ICatalogue)))
            .SelectMany(t => ((ICatalogue)Activator.CreateInstance(t)!).Works)
            .OrderBy(w => w.Category).ThenBy(w => w.Name, StringComparer.Ordinal),
    ];
}
