using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Draws a road tile, and the path that crosses above it.</summary>
public sealed class RoadRenderer : Component
{
    private readonly SpriteRenderer _main, _foreground;

    /// <param name="sortingOrder">Higher for previews, so that they cover the existing roads.</param>
    public RoadRenderer(SceneObject parent, int sortingOrder = 0)
    {
        _main = parent.Add(new SpriteRenderer { SortingLayer = SortingLayer.Roads, SortingOrder = sortingOrder });
        _foreground = parent.Add(new SpriteRenderer { SortingLayer = SortingLayer.Roads, SortingOrder = sortingOrder + 1 });
        parent.Add(this);
    }

    public void UpdateSprites(RoadType roadType, RoadTile shape, bool isOnWater)
    {
        var pictures = RoadTileAssetCollection.GetAsset(roadType, shape, isOnWater);
        _main.Sprite = pictures.Picture == "" ? null : Resources.Pictures[pictures.Picture];
        _foreground.IsEnabled = pictures.ForegroundPicture != null;
        if (pictures.ForegroundPicture is { } foreground)
            _foreground.Sprite = Resources.Pictures[foreground];
    }

    public void SetColor(Colour colour) => _main.Colour = _foreground.Colour = colour;

    public void SetMaterial(MaterialType type) => _main.Material = _foreground.Material = MaterialAssetCollection.GetAsset(type).Material;
}
