using System.Collections;
using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;

namespace Harborside.Game.World;

/// <summary>
/// What is seen of an island when it opens: the land, and the town around its centre. Its pictures are sent for while the player is still
/// elsewhere, before there is any view of them. The camera then flies near, where they must be sharper: room for that is made beforehand, too, because
/// doing so on the way would hold it up.
/// </summary>
internal static class FirstSight
{
    // Some stand outside with more than half of their picture in sight.
    private const float Edge = 150;

    /// <summary>Ends when all of it is there.</summary>
    public static IEnumerator FetchRoutine(BaseIsland island)
    {
        ShoreMap.ReadAhead(island.IslandSetup);
        var (far, near) = FindViews(island);
        var land = BackgroundLoader.GetPictures(island.IslandSetup).Concat(UpgradeSign.Pictures)
            .SelectMany(static name => GetPictures(name, isFlipped: false)).ToList();
        var boats = SailingBoats.Keys.SelectMany(static key => new RoadAgentAnimationDefinition(key).FirstPictures);
        yield return new WaitForPictures(
            GetSizes(land.Concat(boats).Concat(FindTown(island, far)), IslandCameraOperatorView.MinZoom),
            GetSizes(land.Where(picture => picture.Bounds.Overlaps(near)).Concat(FindTown(island, near)), IslandCameraOperatorView.CenterZoom));
    }

    /// <summary>Ends when these pictures are there, while clouds still cover the island.</summary>
    public static WaitForPictures Wait(IEnumerable<Sprite> pictures) =>
        new(GetSizes(pictures, IslandCameraOperatorView.MinZoom)) { IsBehindCover = true };

    private static IEnumerable<(Sprite Picture, float Scale)> GetSizes(IEnumerable<Sprite> pictures, float zoom)
    {
        var pixelsPerUnit = Application.Current.Screen.Size.Y / 2 / zoom;
        return pictures.Distinct().Select(picture => (picture, pixelsPerUnit / picture.PixelsPerUnit));
    }

    // What the camera sees when the clouds open, and when it has come near.
    private static (Rect Far, Rect Near) FindViews(BaseIsland island)
    {
        var (bounds, screen) = (IsometricProjection.GetBounds(island.IsometricGrid.Size), Application.Current.Screen.Size);
        // Who sees an island for the first time is shown all of it.
        var centre = island is Island { IslandCinematic.HasShownCinematic: false } ? null : TownCentre.Find(island);
        var middle = centre == null ? bounds.Centre : IsometricProjection.GridPointToLocalPosition(centre.Value);
        return (GetView(IslandCameraOperatorView.MinZoom), GetView(IslandCameraOperatorView.CenterZoom));

        // The camera doesn't look beyond the edges.
        Rect GetView(float zoom)
        {
            var half = new Vector2(screen.X / screen.Y, 1) * zoom;
            var place = Vector2.Clamp(middle, Vector2.Min(bounds.Min + half, bounds.Centre), Vector2.Max(bounds.Max - half, bounds.Centre));
            return Rect.Between(place - half, place + half);
        }
    }

    private static IEnumerable<Sprite> FindTown(BaseIsland island, Rect view)
    {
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

        bool IsSeen(GridPoint place) => view.Grow(Edge).Contains(IsometricProjection.GridPointToLocalPosition(place));
    }

    // Itself and its shadow, as far as there are any.
    private static IEnumerable<Sprite> GetPictures(string name, bool isFlipped) =>
        from part in new[] { name, $"{name}-shadow" }
        where Resources.Pictures.Contains(part)
        let picture = Resources.Pictures[part]
        select isFlipped && picture.Mirrored != null ? picture.Mirrored : picture;
}
