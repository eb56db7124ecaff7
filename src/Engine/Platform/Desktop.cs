namespace Harborside.Engine;

/// <summary>
/// The player's desktop around the game: clipboard, notifications and other programs. This class only records the calls, for a game without
/// a window.
/// </summary>
public class Desktop
{
    public virtual string ClipboardText { get; set; } = "";

    /// <summary>The notifications that the player will get while they are away.</summary>
    public IReadOnlyList<ScheduledNotification> Scheduled { get; private set; } = [];

    /// <summary>The folder in which the player keeps pictures.</summary>
    public virtual string PicturesFolder => Path.Combine(Application.Current.DataFolder, "Pictures");

    /// <summary>The web or mail address that was opened last.</summary>
    public string? OpenedAddress { get; private set; }

    /// <summary>Whether there is a program for mails.</summary>
    public virtual bool HasMail { get; set; } = true;

    /// <summary>
    /// Opens a web page or begins a mail. Addresses of any other kind are refused, because they could start programs. An empty address does
    /// nothing.
    /// </summary>
    /// <returns>Whether there was a program for the address.</returns>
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
        return OpenExternally(OpenedAddress);
    }

    /// <summary>
    /// Shows each of these notifications at its time, also while the game is minimised or closed. A click opens the link.
    /// </summary>
    public virtual void Schedule(IReadOnlyList<ScheduledNotification> notifications) => Scheduled = notifications;

    /// <summary>Removes all notifications, scheduled ones and those that are still shown. Call it when the player returns.</summary>
    public virtual void CancelNotifications() => Scheduled = [];

    /// <summary>
    /// Opens a folder in the file manager. Windows gets a path, because it wouldn't find non-English letters in an address.
    /// </summary>
    public void ShowFolder(string folder) => OpenExternally(OperatingSystem.IsWindows() ? folder : new Uri(folder).AbsoluteUri);

    protected virtual bool OpenExternally(string address) => true;
}
