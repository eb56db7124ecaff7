using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

/// <summary>
/// A window of any size to test views in. <see cref="Show"/> saves a picture of it, if the <see cref="ScreenshotWindow"/> draws any.
/// </summary>
internal sealed class UITestWindow : IDisposable
{
    private readonly TestTime _time = new();
    private readonly ScreenshotWindow _window;

    public UITestWindow(int width, int height, string language = "English", Vector2 smallestCanvas = default)
    {
        Localization.CurrentCulture = Localization.AvailableCultures.Single(culture => culture.Identifier == language);
        _window = new ScreenshotWindow("look", width, height);
        _window.Open(Application);
        var stage = Application.Scenes.Persistent.Add(new SceneObject("Interface") { IsRenderRoot = true });
        Camera = new SceneObject("UI camera", stage).Add(new Camera());
        Camera.Object.Add(new Raycaster(Camera));
        Root = new SceneObject("Screen", new UIRect(), stage);
        var canvas = Root.Add(new Canvas { Camera = Camera });
        Root.Add(new QVBCanvasScaler(canvas) { MinCanvasSize = smallestCanvas });
    }

    public Application Application => _time.Application;

    public Camera Camera { get; }

    /// <summary>Fills the window.</summary>
    public SceneObject Root { get; }

    public void Put(Component view, float x, float y, float width, float height)
    {
        var rect = view.Object.Rect;
        view.Object.SetParent(Root);
        rect.AnchorMin = new(0, 1);
        rect.AnchorMax = new(0, 1);
        rect.Pivot = new(0, 1);
        (rect.Size, rect.AnchoredPosition) = (new Vector2(width, height), new Vector2(x, -y));
    }

    /// <summary>Presses the middle of a view, and releases it again unless <paramref name="lifts"/> is false.</summary>
    public void Press(Component view, bool lifts = true) =>
        Press(Camera.WorldToScreen(new Vector3(view.Object.Rect.GetWorldRect().Centre, 0)), lifts);

    /// <param name="between">What happens between the two halves.</param>
    public void DoubleClick(Component view, Action between)
    {
        var point = Camera.WorldToScreen(new Vector3(view.Object.Rect.GetWorldRect().Centre, 0));
        Click(half: 1);
        between();
        Click(half: 2);

        void Click(int half)
        {
            Application.Input.Add(new InputEvent(InputKind.PointerDown) { Position = point, Button = PointerButton.Left, Amount = half });
            Application.Input.Add(new InputEvent(InputKind.PointerUp) { Position = point, Button = PointerButton.Left });
            Frames(1);
        }
    }

    /// <summary>Moves the mouse to a view and waits for a second.</summary>
    public void PointAt(Component view)
    {
        var point = Camera.WorldToScreen(new Vector3(view.Object.Rect.GetWorldRect().Centre, 0));
        Application.Input.Add(new InputEvent(InputKind.PointerMove) { Position = point });
        Frames(60);
    }

    /// <param name="point">In pixels from the lower left corner.</param>
    public void Press(Vector2 point, bool lifts = true)
    {
        Application.Input.Add(new InputEvent(InputKind.PointerDown) { Position = point, Button = PointerButton.Left });
        Frames(5);
        if (!lifts)
            return;
        Application.Input.Add(new InputEvent(InputKind.PointerUp) { Position = point, Button = PointerButton.Left });
        Frames(30);
    }

    public void Press(Key key)
    {
        Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = key });
        Application.Input.Add(new InputEvent(InputKind.KeyUp) { Key = key });
        Frames(20);
    }

    public void Frames(int count, double seconds = 1 / 60.0)
    {
        for (var frame = 0; frame < count; frame++)
            _time.Pass(seconds);
    }

    /// <summary>Minimises the window for some time.</summary>
    public void Minimise(double seconds) => _time.Minimise(TimeSpan.FromSeconds(seconds));

    public void Show(string name)
    {
        // Lets animations end and pictures load.
        Frames(6, seconds: 0.2);
        var sprites = Root.GetInChildren<Image>().Select(image => image.Sprite).OfType<Sprite>();
        for (var pictures = new WaitForPictures([Resources.Pictures["ui-light"], .. sprites]); pictures.KeepWaiting;)
            Frames(1, seconds: 0);
        Frames(1, seconds: 0);
        Picture(name);
    }

    /// <summary>Saves a picture at once, even in the middle of an animation.</summary>
    public void Picture(string name) => _window.Save(Application, name);

    /// <summary>Checks that no visible text is cut off, and that none shows its key because it is missing.</summary>
    public void AssertTextsFit() => Assert.All(Root.GetInChildren<QVBText>().Where(label => label.IsLive && label.Text != ""), label =>
    {
        var format = label.Format;
        label.Format = format with { HasEllipsis = false };
        var (size, room) = (label.Arrange().Size, label.Object.Rect.Size + new Vector2(0.01f, 1));
        label.Format = format;
        Assert.True(size.X <= room.X && size.Y <= room.Y, $"\"{label.Text}\" is {size} large, the room {room}");
        Assert.DoesNotMatch("^[a-z0-9.]+(_[a-z0-9.]+)+$", label.Text);

        // Vertical lists must not cut off texts at their sides. Only badges may stick out a little.
        if (label.Object.GetInParents<ScrollView>() is not { IsHorizontal: false } list)
            return;
        var (area, window) = (label.Object.Rect.GetWorldRect(), list.Viewport.GetWorldRect().Grow(20));
        Assert.True(area.X >= window.X && area.Right <= window.Right, $"\"{label.Text}\" at {area} leaves its list at {window}");
    });

    /// <summary>Checks that each button of a popup is on the screen and not covered, unless the player can scroll to it.</summary>
    public void AssertButtonsInReach(Component window)
    {
        var screen = Root.Rect.GetWorldRect().Grow(1);
        Assert.Empty(window.Object.GetInChildren<QVBButton>().Where(button => button.IsLive && !IsInReach(button)).Select(Describe));

        bool IsInReach(QVBButton button)
        {
            var area = button.Object.Rect.GetWorldRect();
            if (button.Object.GetInParents<ScrollView>() is { } list && !list.Viewport.GetWorldRect().Contains(area.Centre))
                return true;
            List<Hit> hits = [];
            Application.Events.FindHits(Camera.WorldToScreen(new Vector3(area.Centre, 0)), hits);
            return screen.Contains(area.Min) && screen.Contains(area.Max) && hits.FirstOrDefault().Object?.GetInParents<QVBButton>() == button;
        }

        string Describe(QVBButton button) =>
            $"{button.Texts.FirstOrDefault()?.Text} at {button.Object.Rect.GetWorldRect()} of {Root.Rect.Size} ({button.Object.Path})";
    }

    public void Dispose()
    {
        _time.Dispose();
        _window.Dispose();
    }
}
