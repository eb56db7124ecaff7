using System.Globalization;
using Harborside.Engine;
using Harborside.Game.Core;

namespace Harborside.Desktop;

/// <summary>What the player or a script wrote behind the program's name.</summary>
internal sealed record StartOptions
{
    public const string Usage = "Harborside [--offscreen] [--seconds N] [--picture FILE] [--size WxH] [--data FOLDER] [--server ADDRESS] [harborside:LINK]";

    /// <summary>Whether to play without a window.</summary>
    public bool IsOffscreen { get; private set; }

    /// <summary>After how many seconds the game quits by itself.</summary>
    public double? Seconds { get; private set; }

    /// <summary>Where the last frame is written to.</summary>
    public string? Picture { get; private set; }

    public (int Width, int Height) Size { get; private set; } = (1280, 720);

    /// <summary>Where everything is kept, in place of the player's own folder.</summary>
    public string? DataFolder { get; private set; }

    /// <summary>The server to play on, in place of those in the settings.</summary>
    public Uri? Server { get; private set; }

    /// <summary>What the player clicked on, when a link started the program.</summary>
    public string Link { get; private set; } = "";

    /// <summary>Whether the player signed in, and the game only sees that he is reminded.</summary>
    public bool IsReminding { get; private set; }

    /// <summary>What starts the same game again, from anywhere.</summary>
    public IReadOnlyList<string> SameGame =>
    [
        .. DataFolder == null ? Array.Empty<string>() : ["--data", Path.GetFullPath(DataFolder)],
        .. Server == null ? Array.Empty<string>() : ["--server", Server.AbsoluteUri],
    ];

    /// <summary>Null when the words make no sense.</summary>
    public static StartOptions? Parse(ReadOnlySpan<string> words)
    {
        var options = new StartOptions();
        while (words is [var name, .. var rest])
        {
            words = rest;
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
                // Whatever follows may have come with the link, from anywhere.
                options.Link = name;
                return options;
            }
            if (rest is not [var value, ..] || !options.TrySet(name, value))
                return null;
            words = rest[1..];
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
            case "--server" when Uri.TryCreate(value, UriKind.Absolute, out var server) && server.Scheme is "http" or "https":
                Server = server;
                return true;
            default:
                return false;
        }
    }
}
