namespace Harborside.Engine;

/// <summary>Links that the desktop opens with this program.</summary>
public sealed partial class Application
{
    private string? _launchLink;

    /// <summary>A link reached the running game.</summary>
    public event Action<string>? LinkOpened;

    /// <summary>Hands over a link. While nobody follows links yet, it waits. May be called from any thread.</summary>
    public void OpenLink(string link) => Post(() =>
    {
        if (LinkOpened == null)
            _launchLink = link;
        else
            LinkOpened(link);
    });

    /// <summary>The link that waits, once.</summary>
    public string? TakeLaunchLink()
    {
        var link = _launchLink;
        _launchLink = null;
        return link;
    }
}
