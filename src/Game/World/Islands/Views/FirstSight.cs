using System.Collections;
using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;

namespace Harborside.Game.World;

/// <summary>
/// What is seen of an island when it opens: the land, and the town around its centre. Its pictures are sent for while the player is still
/// elsewhere, before there is any view of them.
/// </summary>
internal static class FirstSight
{
    // Some stand outside with more than half of their picture in sight.
    private const float Edge = 150;

    // An island is first seen from as far away as possible.
    private static float PixelsPerUnit => Application.Current.Screen.Size.Y / 2 / IslandCameraOperatorView.MinZoom;

    /// <summary>Ends when all of it is there.</summary>
    public static IEnumerator FetchRoutine(BaseIsland island)
    {
        ShoreMap.ReadAhead(island.IslandSetup);
        yield return Wait(BackgroundLoader.GetPictures(island.IslandSetup).Concat(FindTown(island)).Distinct());
    }

    public static WaitForPictures Wait(IEnumerable<Sprite> pictures)
    {
        var scale = PixelsPerUnit;
        return new WaitForPictures(pictures.Select(picture => (picture, scale / picture.PixelsPerUnit)));
    }

    private static IEnumerable<Sprite> FindTown(BaseIsland island)
    {
        if (TownCentre.Find(island) is not { } centre)
            yield break;
        var middle = IsometricProjection.GridPointToLocalPosition(centre);
        var screen = Application.Current.Screen.Size;
        var reach = (new Vector2(screen.X / screen.Y, 1) * IslandCameraOperatorView.MinZoom) + new Vector2(Edge);
        foreach (var building in island.GridObjectCollection.Buildings.Where(building => IsSeen(building.Area.Center)))
        {
            var name = AccessoryUtilities.GetPictureName(building.Properties, building.AccessoryIndexUsage.AccessoryIndex);
            yield return GetPicture(name, building.IsFlipped);
            if (Resources.Pictures.Contains($"{name}-shadow"))
                yield return GetPicture($"{name}-shadow", building.IsFlipped);
        }
        foreach (var road in island.GridObjectCollection.Roads.Where(road => IsSeen(road.Area.Center)))
            yield return Resources.Pictures[RoadTileAssetCollection.GetAsset(road.RoadType, road.RoadTile).Picture];
        foreach (var agent in island.RoadAgentManager.RoadAgents.Where(agent => IsSeen(agent.Position)))
        {
            foreach (var picture in RoadAgentView.GetPictures(agent))
                yield return picture;
        }

        bool IsSeen(GridPoint place)
        {
            var way = Vector2.Abs(IsometricProjection.GridPointToLocalPosition(place) - middle);
            return way.X < reach.X && way.Y < reach.Y;
        }
    }

    private static Sprite GetPicture(string name, bool isFlipped) =>
        Resources.Pictures[name] is var picture && isFlipped && picture.Mirrored != null ? picture.Mirrored : picture;
}
