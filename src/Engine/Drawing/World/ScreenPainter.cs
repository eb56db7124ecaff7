namespace Harborside.Engine;

/// <summary>
/// Draws what the cameras see into the window. While they stand still, it draws only where something changed since the last frame. Weather
/// changes everywhere at once: so the world below it is kept as a picture of its own, and needn't be drawn again with every cloud.
/// </summary>
internal sealed class ScreenPainter
{
    private readonly ChangedPixels _worldChanges = new();
    private readonly ChangedPixels _changes = new();
    private List<Sight> _sights = [];
    private List<Sight> _lastSights = [];
    private bool _isKept;

    /// <summary>Begins a frame.</summary>
    public void Begin()
    {
        (_sights, _lastSights) = (_lastSights, _sights);
        _sights.Clear();
    }

    /// <summary>Adds the next camera in the order from back to front, whose list is finished.</summary>
    public void Add(Sight sight) => _sights.Add(sight);

    public void Paint(GraphicsCard card)
    {
        var isStill = _sights.Count > 0 && _sights.SequenceEqual(_lastSights);
        card.ShownBuffer = isStill ? card.Screen.Buffer : GraphicsCard.WindowBuffer;
        if (isStill)
            PaintChanges(card);
        else
            PaintAll(card);
        _isKept = isStill;
    }

    private void PaintAll(GraphicsCard card)
    {
        card.Clear(GraphicsCard.WindowBuffer, card.Window, Colour.Black);
        foreach (var sight in _sights)
            Draw(card, sight, GraphicsCard.WindowBuffer, card.Window, 0, sight.Camera.List.Count);
    }

    private void PaintChanges(GraphicsCard card)
    {
        FindChanges(card.Window);
        if (_changes.Areas.Count == 0)
            return;
        foreach (var sight in _sights)
            sight.Camera.List.Locate(sight);
        var countInWorld = _sights[0].Camera.List.CountBelowWeather();
        for (var index = 0; index < _worldChanges.Areas.Count; index++)
        {
            card.Clear(card.World.Buffer, _worldChanges.Areas[index], Colour.Black);
            Draw(card, _sights[0], card.World.Buffer, _worldChanges.Areas[index], 0, countInWorld);
        }
        for (var index = 0; index < _changes.Areas.Count; index++)
        {
            card.World.CopyTo(card.Screen.Buffer, _changes.Areas[index]);
            for (var number = 0; number < _sights.Count; number++)
            {
                var sight = _sights[number];
                Draw(card, sight, card.Screen.Buffer, _changes.Areas[index], number == 0 ? countInWorld : 0, sight.Camera.List.Count);
            }
        }
    }

    private static void Draw(GraphicsCard card, in Sight sight, uint buffer, PixelArea part, int firstMesh, int endOfMeshes)
    {
        var area = part.Intersect(sight.Viewport);
        if (area.IsEmpty)
            return;
        if (firstMesh == 0 && sight.Background is { } background)
            card.Clear(buffer, area, background);
        var list = sight.Camera.List;
        list.Gather(firstMesh, endOfMeshes, area == sight.Viewport ? null : area);
        card.Draw(list, sight.View, buffer, sight.Viewport, area);
    }

    private void FindChanges(PixelArea window)
    {
        _worldChanges.Begin(window);
        _changes.Begin(window);
        if (!_isKept)
            _worldChanges.AddAll();
        for (var index = 0; index < _sights.Count && _isKept; index++)
        {
            var sight = _sights[index];
            sight.Camera.List.FindChanges(sight.Camera.LastList, sight, index == 0 ? _worldChanges : _changes, _changes);
        }
        _changes.Add(_worldChanges);
        _worldChanges.Finish();
        _changes.Finish();
    }
}
