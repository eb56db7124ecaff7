using System.Collections;
using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>Creates the canvas of an interface in front of a scene, with its own camera.</summary>
public static class ScreenCanvas
{
    /// <summary>The minimum size of the canvas, in units, that the HUD and popups need.</summary>
    public static readonly Vector2 MinSize = new(1420, 798);

    public static SceneObject Create(Scene scene, int sortingOrder)
    {
        var stage = scene.Add(new SceneObject("Interface") { IsRenderRoot = true });
        var camera = new SceneObject("Camera", stage).Add(new Camera { SortingOrder = sortingOrder });
        camera.Object.Add(new Raycaster(camera));
        var screen = new SceneObject("Screen", new UIRect(), stage);
        var canvas = screen.Add(new Canvas { Camera = camera });
        screen.Add(new QVBCanvasScaler(canvas) { MinCanvasSize = MinSize });
        screen.Add(new RootCanvas(canvas));
        return screen;
    }

    /// <summary>
    /// Waits for all pictures of a screen. Scenes wait for them before they appear, so that the screen is complete at once.
    /// </summary>
    public static WaitForPictures GetPictures(SceneObject screen)
    {
        var window = Application.Current.Screen;
        return new(
            from image in screen.GetInChildren<Image>()
            where image.Sprite != null
            let scale = image.Object.GetInParents<QVBCanvasScaler>()!.GetScale(window.Size, window.Density)
            select (image.Sprite!, scale * image.GetPixelSize()));
    }

    /// <summary>Loads the pictures of a part of the screen while it is still hidden, so that they are ready when it appears.</summary>
    public static IEnumerator FetchPictures(SceneObject part)
    {
        yield return GetPictures(part);
    }
}
