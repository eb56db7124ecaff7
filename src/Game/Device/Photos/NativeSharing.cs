using System.Collections;
using System.Globalization;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>Gives pictures of the game to the player: as files, and on the clipboard.</summary>
public static class NativeSharing
{
    /// <summary>Where pictures are kept.</summary>
    public static string Folder => Path.Combine(Application.Current.Desktop.PicturesFolder, "Harborside");

    /// <summary>Takes a picture of the screen, and shares it.</summary>
    /// <inheritdoc cref="Take"/>
    /// <inheritdoc cref="Share"/>
    public static IEnumerator CreateAndShareScreenshot(IReadOnlyList<SceneObject> hidden, Action<bool> onShared)
    {
        Texture? picture = null;
        yield return Take(hidden, taken => picture = taken);
        yield return Share(picture!, onShared);
    }

    /// <param name="hidden">What isn't to be seen in it.</param>
    /// <param name="onTaken">Gets the picture.</param>
    public static IEnumerator Take(IReadOnlyList<SceneObject> hidden, Action<Texture> onTaken)
    {
        var parts = hidden.Select(part => part.Get<CanvasGroup>() ?? part.Add(new CanvasGroup())).Select(group => (Group: group, group.Alpha)).ToList();
        Texture picture;
        try
        {
            foreach (var (group, _) in parts)
                group.Alpha = 0;
            yield return null;
            yield return WaitForEndOfFrame.Instance;
            picture = Application.Current.ReadScreen();
        }
        finally
        {
            foreach (var (group, alpha) in parts)
                group.Alpha = alpha;
        }
        AudioManager.PlayClip(Clip.CapturePhoto);
        onTaken(picture);
    }

    /// <summary>Keeps a picture as a file and puts it on the clipboard.</summary>
    /// <param name="onShared">Hears whether there is a file. Without one the picture is only on the clipboard.</param>
    public static IEnumerator Share(Texture picture, Action<bool> onShared)
    {
        var path = Path.Combine(Folder, $"Harborside {DateTime.Now.ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture)}.png");
        var saving = Task.Run(() => Save(picture, path));
        yield return new WaitForWork(saving);
        var (png, isKept) = saving.Result;
        Application.Current.Desktop.CopyPicture(png);
        onShared(isKept);
    }

    private static (byte[] Png, bool IsKept) Save(Texture picture, string path)
    {
        var png = picture.ToPng();
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, png);
            return (png, true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Failed to share screenshot:\n{exception.Message}");
            return (png, false);
        }
    }
}
