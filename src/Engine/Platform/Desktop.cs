namespace Harborside.Engine;

/// <summary>The player's desktop around the game. This one only remembers what it was told, for a game that has no window there.</summary>
public class Desktop
{
    public virtual string ClipboardText { get; set; } = "";

    /// <summary>Hears of every notification.</summary>
    public event Action<string, Action>? Notified;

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

    /// <summary>Tells the player something while he isn't looking at the game. May be called from any thread.</summary>
    /// <param name="onClicked">Called on another thread.</param>
    public virtual void Notify(string title, string text, Action onClicked) => Notified?.Invoke(text, onClicked);

    /// <summary>The player is back, and needs no notifications any more.</summary>
    public virtual void CloseNotifications()
    {
    }

    /// <summary>Shows a folder of the game's own.</summary>
    public void ShowFolder(string folder) => HandOver(new Uri(folder).AbsoluteUri);

    protected virtual bool HandOver(string address) => true;
}
