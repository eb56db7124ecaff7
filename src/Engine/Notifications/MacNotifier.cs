using System.Diagnostics;

namespace Harborside.Engine;

/// <summary>Shows notifications with AppleScript, which also works for programs without an app bundle. Clicks aren't reported.</summary>
internal sealed class MacNotifier : DesktopNotifier
{
    // The texts are passed as arguments, so that they can't be run as a part of the script.
    private static readonly string[] Script =
    [
        "-e", "on run texts", "-e", "display notification (item 2 of texts) with title (item 1 of texts)", "-e", "end run",
    ];

    protected override async Task<uint> Show(string title, string text)
    {
        using var process = Process.Start(new ProcessStartInfo("/usr/bin/osascript", [.. Script, title, text]))!;
        await process.WaitForExitAsync().ConfigureAwait(false);
        return NoId;
    }

    protected override void Close(uint id)
    {
    }
}
