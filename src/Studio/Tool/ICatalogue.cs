using System.Reflection;

namespace Harborside.Studio;

/// <summary>
/// A list of works, kept beside the methods that make them. The studio finds every class that implements this,
/// so people who add things at the same time edit no common list.
/// </summary>
public interface ICatalogue
{
    IEnumerable<IStudioWork> Works { get; }
}

public static class Catalogue
{
    /// <summary>Everything the studio makes, by category and name.</summary>
    public static IReadOnlyList<IStudioWork> All { get; } =
    [
        .. Assembly.GetExecutingAssembly().GetTypes()
            .Where(t => t is { IsClass: true, IsAbstract: false } && t.IsAssignableTo(typeof(ICatalogue)))
            .SelectMany(t => ((ICatalogue)Activator.CreateInstance(t)!).Works)
            .OrderBy(w => w.Category).ThenBy(w => w.Name, StringComparer.Ordinal),
    ];
}
