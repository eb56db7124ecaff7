using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// Windows stand before a town that is out of focus. Nobody sees in the haze how sharp it was, so it is drawn at half its size. After a while
/// it stays as it was last drawn: nobody sees either who drives about there.
/// </summary>
internal sealed partial class ScreenPainter
{
    // By then all that makes room for a window is gone.
    private const int FramesUntilStill = 30;

    // Which camera sees it, and which of the meshes there it is.
    private (int Sight, int Mesh) _pane = (-1, -1);
    private int _framesBehindPane;
    private bool _isPaneKept;

    private bool HasPane(bool isSeenAsBefore)
    {
        var last = _pane;
        _pane = FindPane();
        // Where something else lies behind it, such as another window, that must be seen.
        var isSame = _pane.Mesh >= 0 && _pane == last && SeenUntilPane(_sights).SequenceEqual(SeenUntilPane(_lastSights));
        _framesBehindPane = isSame ? _framesBehindPane + 1 : 0;
        _isPaneKept &= isSame && isSeenAsBefore;
        return _pane.Mesh >= 0;
    }

    private ReadOnlySpan<Sight> SeenUntilPane(List<Sight> sights) =>
        CollectionsMarshal.AsSpan(sights)[..Math.Min(_pane.Sight + 1, sights.Count)];

    private (int Sight, int Mesh) FindPane()
    {
        var pane = (Sight: -1, Mesh: -1);
        for (var index = 0; index < _sights.Count; index++)
        {
            if (!_sights[index].Camera.List.ShowsWhatIsBehind)
                continue;
            // One that lies behind another must be drawn as it is.
            if (pane.Sight >= 0)
                return (-1, -1);
            pane = (index, _sights[index].Camera.List.FindPane(_sights[index]));
        }
        return pane;
    }

    private void PaintWithPane(GraphicsCard card)
    {
        var isStill = _framesBehindPane > FramesUntilStill;
        if (!isStill)
            PaintBehindPane(card);
        card.KeepsWhatIsBehind = true;
        if (isStill)
            PaintUponPane(card);
        else
            PaintFromPane(card);
        card.KeepsWhatIsBehind = false;
    }

    private void PaintBehindPane(GraphicsCard card)
    {
        _sights[_pane.Sight].Camera.List.Gather(0, _pane.Mesh);
        card.Behind.FitWindow();
        PaintAll(card, CollectionsMarshal.AsSpan(_sights)[..(_pane.Sight + 1)], card.Behind.Half);
        card.Behind.Soften();
    }

    private void PaintFromPane(GraphicsCard card)
    {
        var list = _sights[_pane.Sight].Camera.List;
        list.Gather(_pane.Mesh, list.Count);
        card.ShownBuffer = GraphicsCard.WindowBuffer;
        PaintAll(card, CollectionsMarshal.AsSpan(_sights)[_pane.Sight..], card.ShownBuffer);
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
        card.ShownBuffer = card.Screen.Buffer;
        for (var index = _pane.Sight; index < _sights.Count && !changes.Areas.IsEmpty; index++)
        {
            _sights[index].Camera.List.Locate(_sights[index]);
            Draw(card, _sights[index], index == _pane.Sight ? _pane.Mesh : 0, _sights[index].Camera.List.Count, changes, card.Screen);
        }
        _isPaneKept = true;
    }
}
