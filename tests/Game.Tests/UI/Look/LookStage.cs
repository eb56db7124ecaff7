using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Tests;

/// <summary>A window of any size in which views are looked at. With HARBORSIDE_PICTURES set the pictures are kept.</summary>
internal sealed class LookStage : IDisposable
{
    private readonly Offscreen _screen;

    public LookStage(int width, int height)
    {
        _screen = new Offscreen(width, height);
        var stage = new SceneObject("Interface", _screen.Root) { IsStage = true };
        Camera = new SceneObject("UI camera", stage).Add(new Camera { SortingOrder = 1 });
        Camera.Object.Add(new Raycaster(Camera));
        Root = new SceneObject("Screen", new UIRect(), stage);
        Root.Add(new Canvas { Camera = Camera, ScaleFactor = Math.Max(0.6f, height / 1080f) });
    }

    public Camera Camera { get; }

    /// <summary>Fills the window.</summary>
    public SceneObject Root { get; }

    public Application Application => _screen.Application;

    public void Put(Component view, float x, float y, float width, float height)
    {
        var rect = view.Object.Rect;
        view.Object.SetParent(Root);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, 1), new(0, 1), new(0, 1));
        (rect.Size, rect.AnchoredPosition) = (new Vector2(width, height), new Vector2(x, -y));
    }

    /// <summary>Presses the middle of a view, as a finger does, and lifts again unless told otherwise.</summary>
    public void Press(Component view, bool lifts = true)
    {
        var point = Camera.WorldToScreen(new Vector3(view.Object.Rect.GetWorldRect().Centre, 0));
        Application.Input.Add(new InputEvent(InputKind.PointerDown) { Position = point, Button = PointerButton.Left });
        _screen.Show(5);
        if (!lifts)
            return;
        Application.Input.Add(new InputEvent(InputKind.PointerUp) { Position = point, Button = PointerButton.Left });
        _screen.Show(10);
    }

    public Texture Show(string name, int frames = 3)
    {
        var picture = _screen.Show(frames);
        if (Environment.GetEnvironmentVariable("HARBORSIDE_PICTURES") is { } folder)
            File.WriteAllBytes(Path.Combine(folder, $"look-{name}.png"), picture.ToPng());
        return picture;
    }

    public void Dispose() => _screen.Dispose();
}
