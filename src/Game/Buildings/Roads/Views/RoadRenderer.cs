namespace Harborside.Game.Buildings;

/// <summary>Draws a piece of road, and the one that leads over it.</summary>
public sealed class RoadRenderer : Component
{
    public required SpriteRenderer Main { get; init; }

    public required SpriteRenderer Foreground { get; init; }

    /// <param name="sortingOrder">Above the roads that lie there already.</param>
    public static RoadRenderer Create(SceneObject parent, int sortingOrder = 0) => parent.Add(new RoadRenderer
    {
        Main = parent.Add(new SpriteRenderer { SortingLayer = SortingLayer.Roads, SortingOrder = sortingOrder }),
        Foreground = parent.Add(new SpriteRenderer { SortingLayer = SortingLayer.Roads, SortingOrder = sortingOrder + 1 }),
    });

    public void UpdateSprites(RoadBase road)
    {
        var look = RoadTileAssetCollection.GetAsset(road.RoadType, road.RoadTile);
        Main.Sprite = Resources.Pictures[look.Picture];
        Foreground.IsEnabled = look.ForegroundPicture != null;
        if (look.ForegroundPicture is { } foreground)
            Foreground.Sprite = Resources.Pictures[foreground];
    }

    public void SetLook(Colour colour, Material material)
    {
        (Main.Colour, Main.Material) = (colour, material);
        (Foreground.Colour, Foreground.Material) = (colour, material);
    }
}
