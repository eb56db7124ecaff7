namespace Harborside.Game.Buildings;

/// <summary>Draws a piece of road, and the one that leads over it.</summary>
public sealed class RoadRenderer : Component
{
    private const int ForegroundOrder = 1;

    public required SpriteRenderer Main { get; init; }

    public required SpriteRenderer Foreground { get; init; }

    public static RoadRenderer Create(SceneObject parent) => parent.Add(new RoadRenderer
    {
        Main = parent.Add(new SpriteRenderer { SortingLayer = SortingLayer.Roads }),
        Foreground = parent.Add(new SpriteRenderer { SortingLayer = SortingLayer.Roads, SortingOrder = ForegroundOrder }),
    });

    public void UpdateSprites(RoadBase road)
    {
        var look = RoadTileAssetCollection.GetAsset(road.RoadType, road.RoadTile);
        Main.Sprite = Resources.Pictures[look.Picture];
        Foreground.IsEnabled = look.ForegroundPicture != null;
        if (look.ForegroundPicture is { } foreground)
            Foreground.Sprite = Resources.Pictures[foreground];
    }
}
