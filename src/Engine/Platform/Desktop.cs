namespace Harborside.Engine;

/// <summary>The player's desktop around the game. This one only remembers what it was told, for a game that has no window there.</summary>
public class Desktop
{
    public virtual string ClipboardText { get; set; } = "";

    /// <summary>What the player will be told while he is away.</summary>
    public IReadOnlyList<ScheduledNotification> Scheduled { get; private set; } = [];

    /// <summary>Where the player keeps his pictures.</summary>
    public virtual string PicturesFolder => Path.Combine(Application.Current.DataFolder, "Pictures");

    /// <summary>The web or mail address that was opened last.</summary>
    public string? OpenedAddress { get; private set; }

    /// <summary>Whether there is a program in which the player writes his mails.</summary>
    public virtual bool HasMail { get; set; } = true;

    /// <summary>Shows a web page or begins a mail. Addresses of any other kind could start programs and are refused; an empty one is none.</summary>
    /// <returns>Whether there was a program for it.</returns>
    public bool Open(string address)
    {
        if (address.Length == 0)
            return false;
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("https" or "http" or "mailto"))
        {
            Log.Warning($"[Desktop] '{address}' is neither a web nor a mail address");
            return false;
        }
        if (uri.Scheme == Uri.UriSchemeMailto && !HasMail)
            return false;
        OpenedAddress = uri.AbsoluteUri;
        return HandOver(OpenedAddress);
    }

    /// <summary>Notifies the player of all this at its time, while the game is minimised and after it was closed. A click opens the link.</summary>
    public virtual void Schedule(IReadOnlyList<ScheduledNotification> notifications) => Scheduled = notifications;

    /// <summary>The player is back: nothing is scheduled any more, and what is still shown goes.</summary>
    public virtual void CancelNotifications() => Scheduled = [];

    /// <summary>Shows a folder of the game's own. In an address Windows wouldn't find letters beyond the English ones.</summary>
    public void ShowFolder(string folder) => HandOver(OperatingSystem.IsWindows() ? folder : new Uri(folder).AbsoluteUri);

    protected virtual bool HandOver(string address) => true;
}
