namespace Harborside.Engine;

/// <summary>The player's desktop around the game. This one only remembers what it was told, for a game that has no window there.</summary>
public class Desktop
{
    public virtual string ClipboardText { get; set; } = "";

    /// <summary>The web or mail address that was opened last.</summary>
    public string? OpenedAddress { get; private set; }

    /// <summary>Shows a web page or begins a mail. Addresses of any other kind could start programs and are refused; an empty one is none.</summary>
    public void Open(string address)
    {
        if (address.Length == 0)
            return;
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("https" or "http" or "mailto"))
        {
            Log.Warning($"[Desktop] '{address}' is neither a web nor a mail address");
            return;
        }
        OpenedAddress = uri.AbsoluteUri;
        HandOver(OpenedAddress);
    }

    protected virtual void HandOver(string address)
    {
    }
}
