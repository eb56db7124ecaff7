using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The ground under a building that can't stand there: which tiles are the wrong ones, and which would do.</summary>
internal sealed class PlacingTiles(SceneObject preview)
{
    private static readonly Colour Wrong = new(0.9f, 0.05f, 0.1f, 0.75f), Right = new(0.3f, 0.85f, 0.25f, 0.55f);

    private readonly List<SpriteRenderer> _tiles = [];

    /// <param name="building">Nothing to hide them.</param>
    public void Show(BuildingPreview? building)
    {
        var shown = 0;
        if (building != null)
        {
            var corner = IsometricProjection.GridPointToLocalPosition(new GridPoint(building.Area.Index));
            foreach (var index in building.Area.Indices)
            {
                if (shown == _tiles.Count)
                    _tiles.Add(CreateTile());
                var place = IsometricProjection.GridPointToLocalPosition(new GridPoint(index)) - corner;
                _tiles[shown].Transform.Position = new Vector3(place + new Vector2(0, IsometricProjection.ElementSize.Y / 2), 0);
                _tiles[shown].Colour = building.CanCover(index) ? Right : Wrong;
                shown++;
            }
        }
        for (var number = 0; number < _tiles.Count; number++)
            _tiles[number].IsEnabled = number < shown;
    }

    private SpriteRenderer CreateTile() => new SceneObject("Tile", preview).Add(new SpriteRenderer
    {
        Sprite = Resources.Pictures["footprint"],
        SortingLayer = SortingLayer.BuildingPreview,
        SortingOrder = 1,
    });
}
