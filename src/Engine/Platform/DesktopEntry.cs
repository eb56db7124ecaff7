using System.Text;

namespace Harborside.Engine;

/// <summary>The files that tell Linux desktops of programs.</summary>
internal static class DesktopEntry
{
    /// <param name="title">What people call the program.</param>
    /// <param name="program">Its file. Without it the entry counts for nothing.</param>
    /// <param name="arguments">What stands behind it in the command line, each word quoted.</param>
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

    // What means something between quotes gets a backslash, which itself has to be doubled in these files.
    public static string Quote(string word)
    {
        var quoted = new StringBuilder();
        foreach (var letter in word)
            quoted.Append(letter switch { '\\' => @"\\\\", '"' or '`' or '$' => $@"\\{letter}", '%' => "%%", _ => $"{letter}" });
        return $"\"{quoted}\"";
    }
}
