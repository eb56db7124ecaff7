using System.Collections;
using System.Globalization;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>Takes pictures of the game, and saves them as files for the player.</summary>
public static class NativeSharing
{
    /// <summary>The folder for the saved pictures.</summary>
    public static string Folder => Path.Combine(Application.Current.Desktop.PicturesFolder, "Harborside");

    /// <summary>Copies a text to the clipboard, from where the player can send it.</summary>
    public static void ShareText(ILocalizedString text) => Application.Current.GetSingleton<PluginBreadcrumbs>()
        .Follow("native_sharing_share_text", () => Application.Current.Desktop.ClipboardText = text.Translate());

    /// <summary>Takes a picture of the screen and saves it.</summary>
    /// <inheritdoc cref="Take"/>
    /// <inheritdoc cref="ShareTexture2D"/>
    public static IEnumerator CreateAndShareScreenshotFromScreenRoutine(
        IReadOnlyList<SceneObject> hidden, Action onTaken, Action<bool> onShared, IReadOnlyList<SceneObject>? shown = null)
    {
        Texture? picture = null;
        yield return Take(hidden, taken => picture = taken, shown);
        onTaken();
        yield return ShareTexture2D(picture!, onShared);
    }

    /// <summary>Takes a picture of the screen.</summary>
    /// <param name="hidden">Objects that must not be visible in the picture.</param>
    /// <param name="onTaken">Receives the picture.</param>
    /// <param name="shown">Objects that are only visible in the picture.</param>
    public static IEnumerator Take(IReadOnlyList<SceneObject> hidden, Action<Texture> onTaken, IReadOnlyList<SceneObject>? shown = null)
    {
        var parts = hidden.Concat(shown ?? []).Select(part => part.Get<CanvasGroup>() ?? part.Add(new CanvasGroup()))
            .Select(group => (Group: group, group.Alpha)).ToList();
        Texture picture;
        try
        {
            foreach (var (index, (group, _)) in parts.Index())
                group.Alpha = index < hidden.Count ? 0 : 1;
            yield return null;
            yield return WaitForEndOfFrame.Instance;
            picture = Application.Current.ReadScreen();
        }
        finally
        {
            foreach (var (group, alpha) in parts)
                group.Alpha = alpha;
        }
        onTaken(picture);
    }

    /// <summary>Saves a picture as a file.</summary>
    /// <param name="onShared">Called with whether the picture was saved.</param>
    public static IEnumerator ShareTexture2D(Texture picture, Action<bool> onShared)
    {
        var path = Path.Combine(Folder, $"Harborside_{DateTime.Now.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture)}.png");
        var calls = Application.Current.GetSingleton<PluginBreadcrumbs>();
        var saving = Task.Run(() => calls.Follow("native_sharing_share_screenshot_and_text", () => Save(picture, path)));
        yield return new WaitForAsyncTask(saving);
        onShared(saving.Result);
    }

    private static bool Save(Texture picture, string path)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, picture.ToPng());
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Failed to share screenshot:\n{exception.Message}");
            return false;
        }
    }
}
