using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Colours the ground below a building that is being placed: green tiles are suitable, red ones aren't.</summary>
/// <param name="corner">An object at the front corner of the ground.</param>
internal sealed class PlacingTiles(SceneObject corner)
{
    private static readonly Colour Wrong = new(0.9f, 0.05f, 0.1f, 0.75f), Right = new(0.3f, 0.85f, 0.25f, 0.55f);

    private readonly List<SpriteRenderer> _tiles = [];

    public void Show(GridArea area, Func<GridIndex, bool> canCover)
    {
        var (shown, start) = (0, IsometricProjection.GridPointToLocalPosition(new GridPoint(area.Index)));
        foreach (var index in area.Indices)
        {
            if (shown == _tiles.Count)
                _tiles.Add(CreateTile());
            var place = IsometricProjection.GridPointToLocalPosition(new GridPoint(index)) - start;
            _tiles[shown].Transform.Position = new Vector3(place + new Vector2(0, IsometricProjection.ElementSize.Y / 2), 0);
            (_tiles[shown].Colour, _tiles[shown].IsEnabled) = (canCover(index) ? Right : Wrong, true);
            shown++;
        }
        for (var number = shown; number < _tiles.Count; number++)
            _tiles[number].IsEnabled = false;
    }

    public void Hide() => _tiles.ForEach(static tile => tile.IsEnabled = false);

    private SpriteRenderer CreateTile() => new SceneObject("Tile", corner).Add(new SpriteRenderer
    {
        Sprite = Resources.Pictures["footprint"],
        SortingLayer = SortingLayer.BuildingPreview,
        SortingOrder = 1,
    });
}
