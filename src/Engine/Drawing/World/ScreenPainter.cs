using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Draws what the cameras see into the window. While they stand still, it draws only where something changed since the last frame. Weather
/// changes everywhere at once: so the world below it is kept as a picture of its own, and needn't be drawn again with every cloud.
/// </summary>
internal sealed class ScreenPainter
{
    // Where much moves it costs less to draw everything than to find out what changed.
    private const int RestlessFrames = 60;
    private const float MostShare = 0.6f;
    private const int MostCuts = 2_000_000;

    private readonly ChangedPixels _worldChanges = new();
    private readonly ChangedPixels _changes = new();
    private readonly DrawList _cover = new();
    private List<Sight> _sights = [];
    private List<Sight> _lastSights = [];
    private bool _isKept;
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
        var isStill = _restlessFrames == 0 && _sights.Count > 0 && _sights.SequenceEqual(_lastSights);
        if (isStill)
            FindChanges(card.Window);
        if (isStill && _isKept && IsRestless(card.Window))
            (isStill, _restlessFrames) = (false, RestlessFrames);
        card.ShownBuffer = isStill ? card.Screen.Buffer : GraphicsCard.WindowBuffer;
        if (isStill)
            PaintChanges(card);
        else
            PaintAll(card);
        _isKept = isStill;
    }

    private bool IsRestless(PixelArea window)
    {
        var changed = 0L;
        foreach (ref readonly var area in _worldChanges.Areas)
            changed += area.Pixels.Width * area.Pixels.Height;
        return changed > MostShare * window.Width * window.Height || (long)_worldChanges.Areas.Length * _sights[0].Camera.List.Count > MostCuts;
    }

    private void PaintAll(GraphicsCard card)
    {
        card.Clear(GraphicsCard.WindowBuffer, card.Window, Colour.Black);
        foreach (var sight in _sights)
        {
            if (sight.Background is { } background)
                card.Clear(GraphicsCard.WindowBuffer, sight.Viewport, background);
            card.Draw(sight.Camera.List, sight.View, sight.Viewport, GraphicsCard.WindowBuffer);
        }
    }

    private void PaintChanges(GraphicsCard card)
    {
        if (_changes.Areas.Length == 0)
            return;
        foreach (var sight in _sights)
            sight.Camera.List.Locate(sight);
        var world = _sights[0];
        var countInWorld = world.Camera.List.CountBelowWeather();
        if (_worldChanges.Areas.Length > 0)
        {
            Cover(card, Texture.White, Colour.Black, card.Window, _worldChanges, card.World);
            Draw(card, world, 0, countInWorld, _worldChanges, card.World);
        }
        Cover(card, card.World.Texture, Colour.White, card.Window, _changes, card.Screen);
        Draw(card, world, countInWorld, world.Camera.List.Count, _changes, card.Screen);
        for (var index = 1; index < _sights.Count; index++)
            Draw(card, _sights[index], 0, _sights[index].Camera.List.Count, _changes, card.Screen);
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
            // Kept pictures have their lowest row first, other textures their highest.
            return new Vertex((2 * share) - Vector2.One, new Vector2(share.X, 1 - share.Y), colour.ToRgba());
        }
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
        _sights[0].Camera.List.FindCovers(_sights[0], _worldChanges);
        _changes.Add(_worldChanges);
        _worldChanges.Finish();
        _changes.Finish();
    }
}
