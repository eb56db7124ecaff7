/*
 * Checks the spelling and uniqueness of the names in the catalogue.
 */
using System.Text.RegularExpressions;

namespace Harborside.Studio.Tests;

public sealed partial class CatalogueTests
{
    [Fact]
    public void Names_are_unique_regardless_of_upper_and_lower_case()
    {
        var twice = Catalogue.All.GroupBy(w => w.Name, StringComparer.OrdinalIgnoreCase).Where(g => g.Count() > 1).Select(g => g.Key);
        Assert.Empty(twice);
    }

    [Fact]
    public void Names_are_camel_case_words_joined_by_hyphens() =>
        Assert.All(Catalogue.All, w => Assert.Matches(Name(), w.Name));

    /// <summary>
    /// Allows fishMarket-2, but not FishMarket, fish--market or a hyphen at the end: only words
    /// after a hyphen may start with a capital or digit.
    /// </summary>
    [GeneratedRegex("^[a-z][a-zA-Z0-9]*(-[a-zA-Z0-9]+)*$")]
    private static partial Regex Name();
}
