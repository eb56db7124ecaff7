using System.Collections;
using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>The usual way to put an interface over a scene: a camera of its own and a canvas that fills its view.</summary>
public static class ScreenCanvas
{
    /// <summary>The HUD needs that much, and the windows.</summary>
    public static readonly Vector2 SmallestSize = new(1420, 798);

    public static SceneObject Create(Scene scene, int sortingOrder)
    {
        var stage = scene.Add(new SceneObject("Interface") { IsStage = true });
        var camera = new SceneObject("Camera", stage).Add(new Camera { SortingOrder = sortingOrder });
        camera.Object.Add(new Raycaster(camera));
        var screen = new SceneObject("Screen", new UIRect(), stage);
        var canvas = screen.Add(new Canvas { Camera = camera });
        screen.Add(new QVBCanvasScaler(canvas) { SmallestCanvas = SmallestSize });
        screen.Add(new RootCanvas(canvas));
        screen.Add(new DragThreshold());
        return screen;
    }

    /// <summary>All that a screen shows. Its scene waits for them, and appears whole.</summary>
    public static WaitForPictures GetPictures(SceneObject screen)
    {
        var window = Application.Current.Screen;
        return new(
            from image in screen.GetInChildren<Image>()
            where image.Sprite != null
            let scale = image.Object.GetInParents<QVBCanvasScaler>()!.GetScale(window.Size, window.Density)
            select (image.Sprite!, scale * image.GetPixelSize()));
    }

    /// <summary>Fetches all that a part of a screen will show, as long as it is hidden: when it is wanted, there is no time for it.</summary>
    public static IEnumerator FetchPictures(SceneObject part)
    {
        yield return GetPictures(part);
    }
}
