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
        _main.Sprite = Resources.Pictures[pictures.Picture];
        _foreground.IsEnabled = pictures.ForegroundPicture != null;
        if (pictures.ForegroundPicture is { } foreground)
            _foreground.Sprite = Resources.Pictures[foreground];
    }

    public void SetLook(Colour colour, Material material)
    {
        (_main.Colour, _main.Material) = (colour, material);
        (_foreground.Colour, _foreground.Material) = (colour, material);
    }
}
