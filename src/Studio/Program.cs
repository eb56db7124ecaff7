using System.Diagnostics;
using System.IO.Enumeration;
using Harborside.Studio;
using Harborside.Studio.Sound;

// studio [NAME...]                  generates missing and outdated assets: all, or only those with these names (* stands for any letters)
// studio --list [NAME...]           lists the names of assets
// studio --sheet CATEGORY FILE.png  draws the finished pictures of a category side by side; names of assets work too
// studio --measure [NAME...]        prints measurements of finished sounds
var watch = Stopwatch.StartNew();
switch (args)
{
    case ["--list", .. var names]:
        foreach (var work in Chosen(names)) Console.WriteLine($"{work.Category,-12}{work.Name}");
        return 0;
    case ["--sheet", .. var names, var file]:
        Make(names, quiet: true);
        ContactSheet.Save(new AssetBuilder(Repository.Assets), Chosen(names), file);
        return 0;
    case ["--measure", .. var names]:
        names = names.Length == 0 ? [nameof(Category.Sounds)] : names;
        Make(names, quiet: true);
        Console.WriteLine(Measurements.Of([.. Chosen(names).OfType<SoundWork>()], new AssetBuilder(Repository.Assets).FileOf));
        return 0;
    case [var option, ..] when option.StartsWith('-'):
        Console.Error.WriteLine($"Unknown option {option}. "
            + "Use: studio [NAME...] | --list [NAME...] | --sheet CATEGORY FILE.png | --measure [NAME...]");
        return 1;
    default:
        return Make(args);
}

int Make(string[] names, bool quiet = false)
{
    var works = Chosen(names);
    if (works.Count == 0)
    {
        Console.Error.WriteLine($"There is no asset named {string.Join(" or ", names)}. --list shows all names.");
        return 1;
    }
    var builder = new AssetBuilder(Repository.Assets);
    var due = builder.Missing(works).Union(builder.Stale(works)).ToList();
    builder.Make(due, Console.WriteLine);
    if (names.Length == 0) builder.Remove(builder.Orphans(works));
    if (!quiet) Console.WriteLine($"{due.Count} made, {works.Count - due.Count} up to date, {watch.Elapsed.TotalSeconds:0.0} s");
    return 0;
}

static IReadOnlyList<IStudioWork> Chosen(string[] names) => names.Length == 0 ? Catalogue.All :
[
    .. Catalogue.All.Where(w => names.Any(n =>
        FileSystemName.MatchesSimpleExpression(n, w.Name) || string.Equals(n, w.Category.ToString(), StringComparison.OrdinalIgnoreCase))),
];
