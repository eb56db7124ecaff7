namespace Harborside.Engine;

/// <summary>
/// Windows stand before a town that is out of focus. After a while it stays as it was last drawn: nobody sees in the haze who drives about there,
/// and drawing that would be most of the work.
/// </summary>
internal sealed partial class ScreenPainter
{
    // By then all that makes room for a window is gone.
    private const int FramesUntilStill = 30;

    // Which camera sees it, and which of the meshes there it is.
    private (int Sight, int Mesh) _pane;
    private int _framesBehindPane;
    private bool _isPaneKept;

    private bool IsBehindPane(bool isSeenAsBefore)
    {
        var last = _pane;
        _pane = FindPane();
        // Where something else lies behind it, such as another window, that must be seen.
        _framesBehindPane = isSeenAsBefore && _pane.Mesh >= 0 && _pane == last ? _framesBehindPane + 1 : 0;
        return _framesBehindPane > FramesUntilStill;
    }

    private (int Sight, int Mesh) FindPane()
    {
        for (var index = _sights.Count - 1; index >= 0; index--)
        {
            if (_sights[index].Camera.List.FindPane(_sights[index]) is >= 0 and var mesh)
                return (index, mesh);
        }
        return (-1, -1);
    }

    private void PaintUponPane(GraphicsCard card)
    {
        var changes = _storeys[^1];
        changes.Begin(card.Window);
        if (!_isPaneKept)
            changes.AddAll();
        for (var index = _pane.Sight; index < _sights.Count && _isPaneKept; index++)
        {
            // The pane itself shows the same as before.
            var start = index == _pane.Sight ? _pane.Mesh + 1 : 0;
            _sights[index].Camera.List.FindChanges(_sights[index].Camera.LastList, _sights[index], _storeys.AsSpan()[^1..], start);
        }
        changes.Finish();
        card.Screen.FitWindow();
        (card.ShownBuffer, card.KeepsWhatIsBehind) = (card.Screen.Buffer, true);
        for (var index = _pane.Sight; index < _sights.Count && !changes.Areas.IsEmpty; index++)
        {
            _sights[index].Camera.List.Locate(_sights[index]);
            Draw(card, _sights[index], index == _pane.Sight ? _pane.Mesh : 0, _sights[index].Camera.List.Count, changes, card.Screen);
        }
        card.KeepsWhatIsBehind = false;
        (_isKept, _isPaneKept) = (false, true);
    }
}
