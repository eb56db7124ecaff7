using System.Globalization;
using Harborside.Engine;
using Harborside.Game.Backend;
using Harborside.Game.Core;

namespace Harborside.Desktop;

/// <summary>The command-line options of the game.</summary>
internal sealed record StartOptions
{
    public const string Usage = "Harborside [--offscreen] [--seconds N] [--picture FILE] [--size WxH] [--data FOLDER] [--server ADDRESS] [harborside:LINK]\n"
        + "A server outside your own network needs an address with https://.";

    /// <summary>Whether to play without a visible window.</summary>
    public bool IsOffscreen { get; private set; }

    /// <summary>The number of seconds after which the game quits by itself.</summary>
    public double? Seconds { get; private set; }

    /// <summary>The file to which the last frame is written.</summary>
    public string? Picture { get; private set; }

    public (int Width, int Height) Size { get; private set; } = (1280, 720);

    /// <summary>The data folder, instead of the player's usual one.</summary>
    public string? DataFolder { get; private set; }

    /// <summary>The server to use, instead of those in the settings.</summary>
    public Uri? Server { get; private set; }

    /// <summary>The link that the player clicked to start the program; empty for none.</summary>
    public string Link { get; private set; } = "";

    /// <summary>
    /// Whether the player has just signed in to the computer. Then the game only starts the program that shows notifications.
    /// </summary>
    public bool IsReminding { get; private set; }

    /// <summary>The options that start the same game again, from any working directory.</summary>
    public IReadOnlyList<string> SameGame =>
    [
        .. DataFolder == null ? Array.Empty<string>() : ["--data", Path.GetFullPath(DataFolder)],
        .. Server == null ? Array.Empty<string>() : ["--server", Server.AbsoluteUri],
    ];

    /// <summary>Returns null if the arguments are invalid.</summary>
    public static StartOptions? Parse(ReadOnlySpan<string> arguments)
    {
        var options = new StartOptions();
        while (arguments is [var name, .. var rest])
        {
            arguments = rest;
            if (name == ReminderProgram.Option)
            {
                options.IsReminding = true;
                continue;
            }
            if (name == "--offscreen")
            {
                options.IsOffscreen = true;
                continue;
            }
            if (name.StartsWith($"{QVBGameConstants.LinkScheme}:", StringComparison.OrdinalIgnoreCase))
            {
                // Everything after the link is ignored, because it may have come with the link, from anywhere.
                options.Link = name;
                return options;
            }
            if (rest is not [var value, ..] || !options.TrySet(name, value))
                return null;
            arguments = rest[1..];
        }
        return options;
    }

    private bool TrySet(string name, string value)
    {
        switch (name)
        {
            case "--seconds" when double.TryParse(value, CultureInfo.InvariantCulture, out var seconds) && seconds > 0:
                Seconds = seconds;
                return true;
            case "--size" when value.Split('x') is [var width, var height]
                && int.TryParse(width, out var x) && int.TryParse(height, out var y) && Math.Min(x, y) > 0:
                Size = (x, y);
                return true;
            case "--picture":
                Picture = value;
                return true;
            case "--data":
                DataFolder = value;
                return true;
            case "--server" when Uri.TryCreate(value.Contains("://") ? value : $"http://{value}", UriKind.Absolute, out var server)
                && server.Scheme is "http" or "https" && ServerAddresses.IsSafe(server):
                Server = server;
                return true;
            default:
                return false;
        }
    }
}
