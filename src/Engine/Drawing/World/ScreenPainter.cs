using System.Numerics;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// Draws what the cameras see into the window. While they stand still, it draws only where something changed since the last frame. It does so in
/// storeys, each kept as a picture: so the ground needn't be drawn again with every car, nor the town with every cloud.
/// </summary>
internal sealed partial class ScreenPainter
{
    // Where much moves it costs less to draw everything than to find out what changed.
    private const int RestlessFrames = 60;
    private const float MostShare = 0.6f;
    private const int MostCuts = 2_000_000;

    private static readonly ulong FirstMover = new SortKey(SortingLayer.MovingShadows, int.MinValue, float.MaxValue).Value;
    private static readonly ulong FirstCloud = new SortKey(SortingLayer.Weather, int.MinValue, float.MaxValue).Value;

    private readonly ChangedPixels[] _storeys = [new(0, FirstMover), new(FirstMover, FirstCloud), new(FirstCloud, ulong.MaxValue)];
    private readonly DrawList _cover = new();
    private List<Sight> _sights = [];
    private List<Sight> _lastSights = [];
    private bool _isKept;
    private int _lowest;
    private int _restlessFrames;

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
        _restlessFrames = Math.Max(0, _restlessFrames - 1);
        // Where a place comes or goes much is about to move.
        if (_sights.Count > 0 && _lastSights.Count > 0 && _sights[0].Camera != _lastSights[0].Camera)
            _restlessFrames = RestlessFrames;
        var isSeenAsBefore = _sights.Count > 0 && _sights.SequenceEqual(_lastSights);
        if (HasPane(isSeenAsBefore))
        {
            PaintWithPane(card);
            // All that was behind it comes back when it goes.
            (_isKept, _restlessFrames) = (false, RestlessFrames);
            return;
        }
        var isStill = _restlessFrames == 0 && isSeenAsBefore;
        if (isStill)
        {
            KeepStoreys(card);
            FindChanges(card.Window);
        }
        if (isStill && _isKept && IsRestless(card.Window))
            (isStill, _restlessFrames) = (false, RestlessFrames);
        card.ShownBuffer = isStill ? card.Screen.Buffer : GraphicsCard.WindowBuffer;
        if (isStill)
            PaintChanges(card);
        else
            PaintAll(card, CollectionsMarshal.AsSpan(_sights), GraphicsCard.WindowBuffer);
        if (_restlessFrames > 0 && _restlessFrames <= _storeys.Length)
            PrepareStorey(card, _storeys.Length - _restlessFrames);
        _isKept = isStill;
    }

    private bool IsRestless(PixelArea window)
    {
        var areas = _storeys[^2].Areas;
        var changed = 0L;
        foreach (ref readonly var area in areas)
            changed += area.Pixels.Width * area.Pixels.Height;
        return changed > MostShare * window.Width * window.Height || (long)areas.Length * _sights[0].Camera.List.Count > MostCuts;
    }

    // All of them will be painted in one frame, which has enough to do then.
    private void PrepareStorey(GraphicsCard card, int storey)
    {
        if (_sights.Count > 0 && storey >= FindLowest())
            card.Storeys[storey].FitWindow();
    }

    private static void PaintAll(GraphicsCard card, ReadOnlySpan<Sight> sights, uint buffer)
    {
        card.Clear(buffer, card.Window, Colour.Black);
        foreach (ref readonly var sight in sights)
        {
            if (sight.Background is { } background)
                card.Clear(buffer, sight.Viewport, background);
            card.Draw(sight.Camera.List, sight.View, sight.Viewport, buffer);
        }
    }

    private void PaintChanges(GraphicsCard card)
    {
        if (Array.TrueForAll(_storeys, static storey => storey.Areas.IsEmpty))
            return;
        foreach (var sight in _sights)
            sight.Camera.List.Locate(sight);
        var world = _sights[0];
        for (var index = _lowest; index < _storeys.Length; index++)
        {
            var (storey, list) = (_storeys[index], world.Camera.List);
            if (storey.Areas.IsEmpty)
                continue;
            card.Storeys[index].FitWindow();
            var (below, colour) = index == _lowest ? (Texture.White, Colour.Black) : (card.Storeys[index - 1].Texture, Colour.White);
            Cover(card, below, colour, card.Window, storey, card.Storeys[index]);
            Draw(card, world, list.CountBelow(storey.Start), list.CountBelow(storey.End), storey, card.Storeys[index]);
        }
        for (var index = 1; index < _sights.Count && !_storeys[^1].Areas.IsEmpty; index++)
            Draw(card, _sights[index], 0, _sights[index].Camera.List.Count, _storeys[^1], card.Screen);
    }

    private void Draw(GraphicsCard card, in Sight sight, int firstMesh, int endOfMeshes, ChangedPixels changes, KeptPicture target)
    {
        if (firstMesh == 0 && sight.Background is { } background)
            Cover(card, Texture.White, background, sight.Viewport, changes, target);
        var list = sight.Camera.List;
        list.Gather(firstMesh, endOfMeshes, sight, changes.Areas);
        card.Draw(list, sight.View, sight.Viewport, target.Buffer);
    }

    // Fills what changed with a colour or with the same part of another picture.
    private void Cover(GraphicsCard card, Texture texture, Colour colour, PixelArea viewport, ChangedPixels changes, KeptPicture target)
    {
        _cover.Begin(frame: 0, pixelsPerUnit: 1);
        var size = new Vector2(card.Window.Width, card.Window.Height);
        foreach (ref readonly var changed in changes.Areas)
        {
            var area = changed.Pixels.Intersect(viewport);
            if (area.IsEmpty || changed.Start > 0)
                continue;
            _cover.Add(
                default, texture, Material.Plain, null,
                [Corner(area.Left, area.Top), Corner(area.Left, area.Bottom), Corner(area.Right, area.Bottom), Corner(area.Right, area.Top)]);
        }
        _cover.Finish();
        card.Draw(_cover, Matrix4x4.Identity, card.Window, target.Buffer);

        Vertex Corner(int x, int y)
        {
            var share = new Vector2(x, y) / size;
            return new Vertex((2 * share) - Vector2.One, share, colour.ToRgba());
        }
    }

    // Where nothing lies below the weather, as on the title, all is painted in one storey, and the others take no memory.
    private int FindLowest() => _sights[0].Camera.List.CountBelow(FirstCloud) > 0 ? 0 : _storeys.Length - 1;

    private void KeepStoreys(GraphicsCard card)
    {
        var lowest = FindLowest();
        if (lowest == _lowest)
            return;
        (_lowest, _isKept) = (lowest, false);
        foreach (var picture in card.Storeys.AsSpan(0, lowest))
            picture.Release();
    }

    private void FindChanges(PixelArea window)
    {
        foreach (var storey in _storeys)
        {
            storey.Begin(window);
            if (!_isKept)
                storey.AddAll();
        }
        for (var index = 0; index < _sights.Count && _isKept; index++)
        {
            var sight = _sights[index];
            // Whatever other cameras see lies above the world.
            sight.Camera.List.FindChanges(sight.Camera.LastList, sight, index == 0 ? _storeys : _storeys.AsSpan()[^1..]);
        }
        for (var index = 0; index < _storeys.Length - 1; index++)
        {
            // Where everything is drawn, finding out what is hidden and cutting triangles off around it takes longer than drawing that too.
            if (_isKept)
                _sights[0].Camera.List.FindCovers(_sights[0], _storeys[index]);
            _storeys[index + 1].Add(_storeys[index]);
            _storeys[index].Finish();
        }
        _storeys[^1].Finish();
    }
}
