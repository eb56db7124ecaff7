using System.Collections;
using System.Globalization;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>Lets the player look at his town without anything in front of it, and take pictures of it.</summary>
public sealed class PhotoModeView(PopupManager popupManager, SceneObject screen) : Component, IGameView
{
    private PhotoModePopupRequest? _request;

    public event Action<bool>? IsActiveChangedEvent;

    public static int Order => 20;

    public bool IsActive => _request != null;

    /// <summary>Where photos are kept.</summary>
    public static string Folder => Path.Combine(Application.Current.Desktop.PicturesFolder, "Harborside");

    public static void Add(GameStage stage)
    {
        var view = stage.Screen.Add(new PhotoModeView(stage.Game.PopupManager, stage.Screen));
        foreach (var toggle in stage.HUD.Object.GetInChildren<HUDPhotoModeToggle>())
            toggle.Initialize(view);
    }

    public void ToggleScreenshotTool()
    {
        if (_request is { } request)
        {
            popupManager.RemovePopupRequest(request);
            return;
        }
        _request = new PhotoModePopupRequest(this);
        popupManager.RequestSinglePopup(_request);
        IsActiveChangedEvent?.Invoke(true);
    }

    /// <summary>Takes a picture of the town alone, keeps it as a file and puts it on the clipboard.</summary>
    /// <param name="onTaken">Gets the picture as soon as it is there; the file follows.</param>
    public IEnumerator Take(Action<Texture> onTaken)
    {
        var everything = screen.Get<CanvasGroup>() ?? screen.Add(new CanvasGroup());
        everything.Alpha = 0;
        yield return null;
        yield return WaitForEndOfFrame.Instance;
        var photo = Application.Current.ReadScreen();
        everything.Alpha = 1;
        AudioManager.PlayClip(Clip.CapturePhoto);
        onTaken(photo);

        var path = Path.Combine(Folder, $"Harborside {DateTime.Now.ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture)}.png");
        var saving = Task.Run(() => Save(photo, path));
        yield return new WaitUntil(() => saving.IsCompleted);
        Application.Current.Desktop.CopyPicture(saving.Result);
    }

    protected override void OnCreated() => popupManager.PopupClosedEvent += OnPopupClosed;

    protected override void OnDestroyed() => popupManager.PopupClosedEvent -= OnPopupClosed;

    private static byte[] Save(Texture photo, string path)
    {
        var png = photo.ToPng();
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, png);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[PhotoMode] The photo is only on the clipboard: {exception.Message}");
        }
        return png;
    }

    private void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (request != _request)
            return;
        _request = null;
        IsActiveChangedEvent?.Invoke(false);
    }
}
