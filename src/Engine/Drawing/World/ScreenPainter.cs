using System.Numerics;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// Draws what the cameras see into the window. Without a GPU, it only redraws the parts that have changed since the last frame, while no
/// camera moves. The window is then cached in layers, so that a moving car doesn't cause the ground to be redrawn, nor a cloud the town.
/// </summary>
internal sealed partial class ScreenPainter
{
    // When much moves, drawing everything takes less time than finding the changes. Everything is then drawn for some frames.
    private const int FramesOfMovement = 60;
    private const float MaxChangedShare = 0.6f;
    private const int MaxClippings = 2_000_000;

    private static readonly ulong FirstMover = new SortKey(SortingLayer.MovingShadows, int.MinValue, float.MaxValue).Value;
    private static readonly ulong FirstCloud = new SortKey(SortingLayer.Weather, int.MinValue, float.MaxValue).Value;

    private readonly DirtyRegion[] _layers = [new(0, FirstMover), new(FirstMover, FirstCloud), new(FirstCloud, ulong.MaxValue)];
    private readonly DrawList _fillList = new();
    private List<CameraView> _views = [];
    private List<CameraView> _lastViews = [];
    private bool _areLayersValid;
    private int _firstLayer;
    private int _movingFrames;

    /// <summary>Starts a frame, and keeps the cameras of the last one to compare them.</summary>
    public void Begin()
    {
        (_views, _lastViews) = (_lastViews, _views);
        _views.Clear();
    }

    /// <summary>Adds the next camera, from back to front. Its draw list must be finished.</summary>
    public void Add(CameraView cameraView) => _views.Add(cameraView);

    public void Paint(GraphicsDevice device)
    {
        // A GPU always draws everything, as if much moved.
        _movingFrames = device.HasGpu ? FramesOfMovement : Math.Max(0, _movingFrames - 1);
        // When a scene opens or closes, much is about to move.
        if (_views.Count > 0 && _lastViews.Count > 0 && _views[0].Camera != _lastViews[0].Camera)
            _movingFrames = FramesOfMovement;
        var areViewsSame = _views.Count > 0 && _views.SequenceEqual(_lastViews);
        if (UpdateBackdrop(areViewsSame))
        {
            PaintPopup(device);
            // When the popup closes, everything behind it must be drawn again.
            (_areLayersValid, _movingFrames) = (false, FramesOfMovement);
            return;
        }
        var isStill = _movingFrames == 0 && areViewsSame;
        if (isStill)
        {
            ReleaseUnusedLayers(device);
            FindChanges(device.Window);
        }
        if (isStill && _areLayersValid && HasManyChanges(device.Window))
            (isStill, _movingFrames) = (false, FramesOfMovement);
        device.FrameBuffer = isStill ? device.Screen.Framebuffer : GraphicsDevice.WindowBuffer;
        if (isStill)
            PaintChanges(device);
        else
            PaintAll(device, CollectionsMarshal.AsSpan(_views), GraphicsDevice.WindowBuffer);
        if (_movingFrames > 0 && _movingFrames <= _layers.Length)
            PrepareLayer(device, _layers.Length - _movingFrames);
        _areLayersValid = isStill;
    }

    private bool HasManyChanges(PixelArea window)
    {
        var areas = _layers[^2].Areas;
        var changed = 0L;
        foreach (ref readonly var area in areas)
            changed += area.Pixels.Width * area.Pixels.Height;
        return changed > MaxChangedShare * window.Width * window.Height || (long)areas.Length * _views[0].Camera.List.Count > MaxClippings;
    }

    // Creates one layer in each frame, because the frame that draws all of them has enough to do.
    private void PrepareLayer(GraphicsDevice device, int layer)
    {
        if (_views.Count > 0 && layer >= FindFirstLayer())
            device.CachedLayers[layer].FitWindow();
    }

    private static void PaintAll(GraphicsDevice device, ReadOnlySpan<CameraView> views, uint buffer)
    {
        device.Clear(buffer, device.Window, Colour.Black);
        foreach (ref readonly var cameraView in views)
        {
            if (cameraView.Background is { } background)
                device.Clear(buffer, cameraView.Viewport, background);
            device.Draw(cameraView.Camera.List, cameraView.View, cameraView.Viewport, buffer);
        }
    }

    private void PaintChanges(GraphicsDevice device)
    {
        if (Array.TrueForAll(_layers, static layer => layer.Areas.IsEmpty))
            return;
        foreach (var cameraView in _views)
            cameraView.Camera.List.ComputeBounds(cameraView);
        var world = _views[0];
        for (var index = _firstLayer; index < _layers.Length; index++)
        {
            var (layer, list) = (_layers[index], world.Camera.List);
            if (layer.Areas.IsEmpty)
                continue;
            device.CachedLayers[index].FitWindow();
            var (below, colour) = index == _firstLayer ? (Texture.White, Colour.Black) : (device.CachedLayers[index - 1].Texture, Colour.White);
            FillChanges(device, below, colour, device.Window, layer, device.CachedLayers[index]);
            Draw(device, world, list.CountBelow(layer.Start), list.CountBelow(layer.End), layer, device.CachedLayers[index]);
        }
        for (var index = 1; index < _views.Count && !_layers[^1].Areas.IsEmpty; index++)
            Draw(device, _views[index], 0, _views[index].Camera.List.Count, _layers[^1], device.Screen);
    }

    private void Draw(GraphicsDevice device, in CameraView cameraView, int firstMesh, int endOfMeshes, DirtyRegion changes, CachedLayer target)
    {
        if (firstMesh == 0 && cameraView.Background is { } background)
            FillChanges(device, Texture.White, background, cameraView.Viewport, changes, target);
        var list = cameraView.Camera.List;
        list.BuildBatches(firstMesh, endOfMeshes, cameraView, changes.Areas);
        device.Draw(list, cameraView.View, cameraView.Viewport, target.Framebuffer);
    }

    // Fills the changed rectangles with a colour, or copies them from another texture.
    private void FillChanges(
        GraphicsDevice device, Texture texture, Colour colour, PixelArea viewport, DirtyRegion changes, CachedLayer target)
    {
        _fillList.Begin(frame: 0, pixelsPerUnit: 1);
        var size = new Vector2(device.Window.Width, device.Window.Height);
        foreach (ref readonly var changed in changes.Areas)
        {
            var area = changed.Pixels.Intersect(viewport);
            if (area.IsEmpty || changed.FirstKey > 0)
                continue;
            _fillList.Add(
                default, texture, Material.Plain, null,
                [Corner(area.Left, area.Top), Corner(area.Left, area.Bottom), Corner(area.Right, area.Bottom), Corner(area.Right, area.Top)]);
        }
        _fillList.Finish();
        device.Draw(_fillList, Matrix4x4.Identity, device.Window, target.Framebuffer);

        Vertex Corner(int x, int y)
        {
            var share = new Vector2(x, y) / size;
            return new Vertex((2 * share) - Vector2.One, share, colour.ToRgba());
        }
    }

    // If there is nothing behind the weather, as on the title screen, everything is drawn into the last layer, and the others take no
    // memory.
    private int FindFirstLayer() => _views[0].Camera.List.CountBelow(FirstCloud) > 0 ? 0 : _layers.Length - 1;

    private void ReleaseUnusedLayers(GraphicsDevice device)
    {
        var firstLayer = FindFirstLayer();
        if (firstLayer == _firstLayer)
            return;
        (_firstLayer, _areLayersValid) = (firstLayer, false);
        foreach (var picture in device.CachedLayers.AsSpan(0, firstLayer))
            picture.Release();
    }

    private void FindChanges(PixelArea window)
    {
        foreach (var layer in _layers)
        {
            layer.Begin(window);
            if (!_areLayersValid)
                layer.AddAll();
        }
        for (var index = 0; index < _views.Count && _areLayersValid; index++)
        {
            var cameraView = _views[index];
            // Other cameras draw in front of the world, so their changes belong to the last layer.
            cameraView.Camera.List.FindChanges(cameraView.Camera.LastList, cameraView, index == 0 ? _layers : _layers.AsSpan()[^1..]);
        }
        for (var index = 0; index < _layers.Length - 1; index++)
        {
            // When everything is drawn anyway, finding and clipping hidden parts takes longer than drawing them.
            if (_areLayersValid)
                _views[0].Camera.List.FindOccluders(_views[0], _layers[index]);
            _layers[index + 1].Add(_layers[index]);
            _layers[index].Finish();
        }
        _layers[^1].Finish();
    }
}
