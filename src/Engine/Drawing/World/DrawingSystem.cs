using System.Numerics;

namespace Harborside.Engine;

/// <summary>Knows all renderers and cameras, and lets every camera draw what it sees.</summary>
internal sealed class DrawingSystem(Application application)
{
    private readonly ComponentList _renderers = new();
    private readonly List<Camera> _cameras = [];
    private readonly ScreenPainter _screen = new();

    private int FirstSeen => Math.Max(0, _cameras.FindLastIndex(static camera => camera is { IsLive: true, HidesOthers: true }));

    public void Add(Renderer renderer) => _renderers.Add(renderer);

    public void Remove(Renderer renderer) => _renderers.Remove(renderer);

    public void Add(Camera camera) => _cameras.Add(camera);

    public void Remove(Camera camera) => _cameras.Remove(camera);

    public void DrawFrame()
    {
        SortCameras();
        var firstSeen = FirstSeen;
        _screen.Begin();
        for (var index = 0; index < _cameras.Count; index++)
        {
            var camera = _cameras[index];
            if (camera is { IsLive: true, Target: not null })
                Draw(camera);
            else if (camera.IsLive && index >= firstSeen)
                _screen.Add(Look(camera));
        }
        if (application.Window is { } window)
            _screen.Paint(window.Card);
    }

    /// <summary>
    /// Gets ready what cameras see, also those that something covers: it is about to be shown. Returns whether no picture of it is still on its way.
    /// </summary>
    public bool TryPrepare()
    {
        var (firstSeen, isReady) = (FirstSeen, true);
        application.Window?.Card.Pictures.HurryBehindCover();
        for (var index = 0; index < _cameras.Count; index++)
        {
            if (_cameras[index] is not { IsLive: true, Target: null } camera)
                continue;
            if (index < firstSeen)
                PrepareToShow(camera);
            isReady &= camera.List.Missing.Count == 0;
        }
        return isReady;
    }

    /// <summary>Draws what a camera sees into its target.</summary>
    public void Draw(Camera camera)
    {
        var sight = Look(camera);
        if (application.Window is { } window && camera.Target is { } target)
            window.Card.Draw(camera.List, sight, target);
    }

    private Sight Look(Camera camera)
    {
        application.Window?.Card.Pictures.Request(Collect(camera).Missing);
        var area = camera.PixelArea;
        var viewport = new PixelArea(
            (int)MathF.Round(area.X), (int)MathF.Round(area.Y), (int)MathF.Round(area.Right), (int)MathF.Round(area.Top));
        return new Sight(camera, camera.GetMatrix(), viewport, camera.Background);
    }

    // The first frame in which it is seen has enough to do.
    private void PrepareToShow(Camera camera)
    {
        Look(camera);
        application.Window?.Card.Prepare(camera.List);
    }

    /// <summary>Everything that the camera sees, sorted.</summary>
    public DrawList Collect(Camera camera)
    {
        var list = camera.BeginList();
        var stage = camera.Transform.Stage;
        var view = camera.GetView();
        var isFlat = camera.FieldOfView <= 0;
        var sharpness = application.Window?.Card.Pictures.Sharpness ?? 1;
        list.Begin(application.Clock.Frame, camera.GetPixelsPerUnit() * sharpness);
        _renderers.BeginWalk();
        for (var index = 0; index < _renderers.Count; index++)
        {
            if (_renderers[index] is not Renderer { IsLive: true } renderer)
                continue;
            var bounds = renderer.Bounds;
            if (renderer.Stage == stage && bounds.Overlaps(isFlat ? view : camera.GetView(renderer.Depth)))
                renderer.Draw(list);
        }
        _renderers.EndWalk();
        list.Finish();
        return list;
    }

    // There are few, and they hardly ever change places.
    private void SortCameras()
    {
        for (var index = 1; index < _cameras.Count; index++)
        {
            for (var place = index; place > 0 && _cameras[place].SortingOrder < _cameras[place - 1].SortingOrder; place--)
                (_cameras[place], _cameras[place - 1]) = (_cameras[place - 1], _cameras[place]);
        }
    }
}
