namespace Harborside.Engine;

/// <summary>Links that the desktop opens with this program.</summary>
public sealed partial class Application
{
    private string? _launchLink;

    /// <summary>Raised when a link is opened while the game is running.</summary>
    public event Action<string>? LinkOpened;

    /// <summary>
    /// Passes on a link. If nothing handles <see cref="LinkOpened"/> yet, it is kept for <see cref="TakeLaunchLink"/>. Thread-safe.
    /// </summary>
    public void OpenLink(string link) => Post(() =>
    {
        if (LinkOpened == null)
            _launchLink = link;
        else
            LinkOpened(link);
    });

    /// <summary>Returns the link that was kept, if there is one, and removes it.</summary>
    public string? TakeLaunchLink()
    {
        var link = _launchLink;
        _launchLink = null;
        return link;
    }
}
