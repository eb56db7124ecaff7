using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// Draws the blurred backdrop behind popups. Everything behind it is drawn at half its size, because the blur hides the difference. After
/// some frames it isn't updated any more, because the player doesn't notice what moves there.
/// </summary>
internal sealed partial class ScreenPainter
{
    // By then, the HUD has moved out of the popup's way.
    private const int FramesUntilFrozen = 30;

    // The index of the camera that shows the backdrop, and that of the mesh in its draw list.
    private (int View, int Mesh) _backdrop = (-1, -1);
    private int _unchangedFrames;
    private bool _isPopupCached;

    private bool UpdateBackdrop(bool areViewsSame)
    {
        var last = _backdrop;
        _backdrop = FindBackdrop();
        // If another popup appears behind it, for example, the backdrop must be drawn again.
        var isSame = _backdrop.Mesh >= 0 && _backdrop == last && GetViewsBehindPopup(_views).SequenceEqual(GetViewsBehindPopup(_lastViews));
        _unchangedFrames = isSame ? _unchangedFrames + 1 : 0;
        _isPopupCached &= isSame && areViewsSame;
        return _backdrop.Mesh >= 0;
    }

    private ReadOnlySpan<CameraView> GetViewsBehindPopup(List<CameraView> views) =>
        CollectionsMarshal.AsSpan(views)[..Math.Min(_backdrop.View + 1, views.Count)];

    private (int View, int Mesh) FindBackdrop()
    {
        var found = (View: -1, Mesh: -1);
        for (var index = 0; index < _views.Count; index++)
        {
            if (!_views[index].Camera.List.UsesBackdrop)
                continue;
            // If there are several backdrops, one behind another, everything is drawn as usual.
            if (found.View >= 0)
                return (-1, -1);
            found = (index, _views[index].Camera.List.FindBackdropQuad(_views[index]));
        }
        return found;
    }

    private void PaintPopup(GraphicsDevice device)
    {
        var isFrozen = _unchangedFrames > FramesUntilFrozen;
        if (!isFrozen)
            PaintBackdrop(device);
        device.KeepsBackdrop = true;
        if (isFrozen && !device.HasGpu)
            PaintChangesOfPopup(device);
        else
            PaintBackdropAndPopup(device);
        device.KeepsBackdrop = false;
    }

    private void PaintBackdrop(GraphicsDevice device)
    {
        _views[_backdrop.View].Camera.List.BuildBatches(0, _backdrop.Mesh);
        device.Backdrop.FitWindow();
        PaintAll(device, CollectionsMarshal.AsSpan(_views)[..(_backdrop.View + 1)], device.Backdrop.HalfSizeBuffer);
        device.Backdrop.Blur();
    }

    private void PaintBackdropAndPopup(GraphicsDevice device)
    {
        var list = _views[_backdrop.View].Camera.List;
        list.BuildBatches(_backdrop.Mesh, list.Count);
        device.FrameBuffer = GraphicsDevice.WindowBuffer;
        PaintAll(device, CollectionsMarshal.AsSpan(_views)[_backdrop.View..], device.FrameBuffer);
    }

    private void PaintChangesOfPopup(GraphicsDevice device)
    {
        var changes = _layers[^1];
        changes.Begin(device.Window);
        if (!_isPopupCached)
            changes.AddAll();
        for (var index = _backdrop.View; index < _views.Count && _isPopupCached; index++)
        {
            // The backdrop itself hasn't changed.
            var start = index == _backdrop.View ? _backdrop.Mesh + 1 : 0;
            _views[index].Camera.List.FindChanges(_views[index].Camera.LastList, _views[index], _layers.AsSpan()[^1..], start);
        }
        changes.Finish();
        device.Screen.FitWindow();
        device.FrameBuffer = device.Screen.Framebuffer;
        for (var index = _backdrop.View; index < _views.Count && !changes.Areas.IsEmpty; index++)
        {
            var list = _views[index].Camera.List;
            list.ComputeBounds(_views[index]);
            Draw(device, _views[index], index == _backdrop.View ? _backdrop.Mesh : 0, list.Count, changes, device.Screen);
        }
        _isPopupCached = true;
    }
}
