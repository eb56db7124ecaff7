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
        var land = BackgroundLoader.GetPictures(island.IslandSetup).Concat(UpgradeSign.Pictures);
        var boats = SailingBoats.Keys.SelectMany(static key => new RoadAgentAnimationDefinition(key).FirstPictures);
        yield return Wait(land.SelectMany(static name => GetPictures(name, isFlipped: false)).Concat(boats).Concat(FindTown(island)).Distinct());
    }

    public static WaitForPictures Wait(IEnumerable<Sprite> pictures)
    {
        var scale = PixelsPerUnit;
        return new WaitForPictures(pictures.Select(picture => (picture, scale / picture.PixelsPerUnit)));
    }

    private static IEnumerable<Sprite> FindTown(BaseIsland island)
    {
        var (bounds, screen) = (IsometricProjection.GetBounds(island.IsometricGrid.Size), Application.Current.Screen.Size);
        var half = new Vector2(screen.X / screen.Y, 1) * IslandCameraOperatorView.MinZoom;
        // Who sees an island for the first time is shown all of it.
        var centre = island is Island { IslandCinematic.HasShownCinematic: false } ? null : TownCentre.Find(island);
        var middle = centre == null ? bounds.Centre : IsometricProjection.GridPointToLocalPosition(centre.Value);
        // The camera doesn't look beyond the edges.
        middle = Vector2.Clamp(middle, Vector2.Min(bounds.Min + half, bounds.Centre), Vector2.Max(bounds.Max - half, bounds.Centre));
        var reach = half + new Vector2(Edge);
        foreach (var tile in island.GridObjectCollection.GridObjects.Where(tile => IsSeen(tile.Area.Center)))
        {
            var name = tile switch
            {
                Road road => RoadTileAssetCollection.GetAsset(road.RoadType, road.RoadTile).Picture,
                IBuilding building => AccessoryUtilities.GetPictureName(building.Properties, building.AccessoryIndexUsage.AccessoryIndex),
                _ => tile.Properties.ViewAssetName,
            };
            foreach (var picture in GetPictures(name, tile.IsFlipped))
                yield return picture;
        }
        foreach (var agent in island.RoadAgentManager.RoadAgents.Where(agent => IsSeen(agent.Position)))
        {
            foreach (var picture in new RoadAgentAssetSettings(agent.WalkerProperties).GetAnimationDefinition(agent.CurrentBehaviourState).FirstPictures)
                yield return picture;
        }

        bool IsSeen(GridPoint place)
        {
            var way = Vector2.Abs(IsometricProjection.GridPointToLocalPosition(place) - middle);
            return way.X < reach.X && way.Y < reach.Y;
        }
    }

    // Itself and its shadow, as far as there are any.
    private static IEnumerable<Sprite> GetPictures(string name, bool isFlipped) =>
        from part in new[] { name, $"{name}-shadow" }
        where Resources.Pictures.Contains(part)
        let picture = Resources.Pictures[part]
        select isFlipped && picture.Mirrored != null ? picture.Mirrored : picture;
}
