namespace Harborside.Engine;

/// <summary>Keeps all renderers and cameras, and draws what each camera sees.</summary>
internal sealed class DrawingSystem(Application application)
{
    private readonly ComponentList _renderers = new();
    private readonly List<Camera> _cameras = [];
    private readonly ScreenPainter _screen = new();

    private int FirstVisible => Math.Max(0, _cameras.FindLastIndex(static camera => camera is { IsLive: true, HidesOthers: true }));

    public void Add(Renderer renderer) => _renderers.Add(renderer);

    public void Remove(Renderer renderer) => _renderers.Remove(renderer);

    public void Add(Camera camera) => _cameras.Add(camera);

    public void Remove(Camera camera) => _cameras.Remove(camera);

    public void DrawFrame()
    {
        SortCameras();
        var firstVisible = FirstVisible;
        _screen.Begin();
        for (var index = 0; index < _cameras.Count; index++)
        {
            if (_cameras[index].IsLive && index >= firstVisible)
                _screen.Add(UpdateView(_cameras[index]));
        }
        if (application.Window is { } window)
            _screen.Paint(window.GraphicsDevice);
    }

    /// <summary>
    /// Prepares the pictures and shaders of all cameras, also of those that something covers, because they are about to be shown. Returns
    /// whether all pictures are loaded.
    /// </summary>
    public bool TryPrepare()
    {
        var (firstVisible, isReady) = (FirstVisible, true);
        application.Window?.GraphicsDevice.Pictures.AllowLongFrames();
        for (var index = 0; index < _cameras.Count; index++)
        {
            if (_cameras[index] is not { IsLive: true } camera)
                continue;
            if (index < firstVisible)
                PrepareToShow(camera);

            // A picture that is too sharp for one renderer can be right for another one.
            isReady &= camera.List.MissingTextures.TrueForAll(static texture => texture.IsSharp);
        }
        return isReady;
    }

    private CameraView UpdateView(Camera camera)
    {
        application.Window?.GraphicsDevice.Pictures.Request(Collect(camera).MissingTextures);
        var viewport = new PixelArea(0, 0, (int)application.Screen.Size.X, (int)application.Screen.Size.Y);
        return new CameraView(camera, camera.GetMatrix(), viewport, camera.Background);
    }

    // Uploads and compiles in advance, because the first visible frame has enough to do.
    private void PrepareToShow(Camera camera)
    {
        UpdateView(camera);
        application.Window?.GraphicsDevice.Prepare(camera.List);
    }

    /// <summary>Fills and sorts the draw list of a camera.</summary>
    public DrawList Collect(Camera camera)
    {
        var list = camera.BeginList();
        var renderRoot = camera.Transform.RenderRoot;
        var view = camera.GetView();
        var isFlat = camera.FieldOfView <= 0;
        var sharpness = application.Window?.GraphicsDevice.Pictures.Sharpness ?? 1;
        list.Begin(application.Clock.Frame, camera.GetPixelsPerUnit() * sharpness);
        _renderers.BeginWalk();
        for (var index = 0; index < _renderers.Count; index++)
        {
            if (_renderers[index] is not Renderer { IsLive: true } renderer)
                continue;
            var bounds = renderer.Bounds;
            if (renderer.RenderRoot == renderRoot && bounds.Overlaps(isFlat ? view : camera.GetView(renderer.Depth)))
                renderer.Draw(list);
        }
        _renderers.EndWalk();
        list.Finish();
        return list;
    }

    // There are few cameras, and their order rarely changes.
    private void SortCameras()
    {
        for (var index = 1; index < _cameras.Count; index++)
        {
            for (var position = index; position > 0 && _cameras[position].SortingOrder < _cameras[position - 1].SortingOrder; position--)
                (_cameras[position], _cameras[position - 1]) = (_cameras[position - 1], _cameras[position]);
        }
    }
}
