using System.Text;

namespace Harborside.Engine;

/// <summary>Files that describe programs to Linux desktops.</summary>
internal static class DesktopEntry
{
    /// <param name="title">The program's name for people.</param>
    /// <param name="program">The file of the program. If it doesn't exist, desktops ignore the entry.</param>
    /// <param name="arguments">Its command-line arguments, each quoted.</param>
    /// <param name="more">Further lines.</param>
    public static string Describe(string title, string program, string arguments, string more = "") =>
        $"""
        [Desktop Entry]
        Type=Application
        Name={title}
        TryExec={program.Replace(@"\", @"\\", StringComparison.Ordinal)}
        Exec={Quote(program)} {arguments}
        {more}NoDisplay=true

        """;

    // Characters with a meaning between quotes get a backslash, which must itself be doubled in these files.
    public static string Quote(string word)
    {
        var quoted = new StringBuilder();
        foreach (var letter in word)
            quoted.Append(letter switch { '\\' => @"\\\\", '"' or '`' or '$' => $@"\\{letter}", '%' => "%%", _ => $"{letter}" });
        return $"\"{quoted}\"";
    }
}
