using System.Diagnostics;

namespace Harborside.Engine;

/// <summary>
/// Asks the script language of macOS, which shows notifications of programs without a bundle too. It tells nobody of a click.
/// </summary>
internal sealed class MacNotifier : DesktopNotifier
{
    // The texts are handed over beside the script, and never become a part of it.
    private static readonly string[] Script =
    [
        "-e", "on run texts", "-e", "display notification (item 2 of texts) with title (item 1 of texts)", "-e", "end run",
    ];

    protected override async Task<uint> Show(string title, string text)
    {
        using var process = Process.Start(new ProcessStartInfo("/usr/bin/osascript", [.. Script, title, text]))!;
        await process.WaitForExitAsync().ConfigureAwait(false);
        return Unheard;
    }

    protected override void Close(uint id)
    {
    }
}
