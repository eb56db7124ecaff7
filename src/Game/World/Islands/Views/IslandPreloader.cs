using System.Collections;
using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;

namespace Harborside.Game.World;

/// <summary>
/// Loads the pictures that are visible when an island opens: the land, and the town around its centre. Loading begins while the player is
/// still elsewhere, before the views exist. Afterwards the camera moves closer, so the pictures in the middle are loaded as
/// sharp as they are needed then: a texture atlas that grows during the movement would delay a frame.
/// </summary>
internal static class IslandPreloader
{
    // How far outside the view an object can stand while its picture still reaches into it, in units of the island.
    private const float Margin = 150;

    /// <summary>Ends when all of these pictures are loaded.</summary>
    public static IEnumerator FetchRoutine(BaseIsland island)
    {
        ShoreMap.ReadAhead(island.IslandSetup);
        var (far, near) = FindViews(island);
        var land = BackgroundLoader.GetPictures(island.IslandSetup).Concat(UpgradeSign.Pictures)
            .SelectMany(static name => GetPictures(name, isFlipped: false)).ToList();
        var boats = SailingBoats.Keys.SelectMany(static key => new RoadAgentAnimationDefinition(key).FirstPictures);
        yield return new WaitForPictures(
            GetSizes(land.Concat(boats).Concat(FindTown(island, far)), IslandCameraOperatorView.MinZoom).Concat(
                GetSizes(land.Where(picture => picture.Bounds.Overlaps(near)).Concat(FindTown(island, near)), IslandCameraOperatorView.CenterZoom)));
    }

    /// <summary>
    /// Ends when these pictures are loaded. Must only be used while clouds cover the island, because frames may take longer.
    /// </summary>
    public static WaitForPictures Wait(IEnumerable<Sprite> pictures) =>
        new(GetSizes(pictures, IslandCameraOperatorView.MinZoom)) { IsBehindCover = true };

    private static IEnumerable<(Sprite Picture, float Scale)> GetSizes(IEnumerable<Sprite> pictures, float zoom)
    {
        var pixelsPerUnit = Application.Current.Screen.Size.Y / 2 / zoom;
        return pictures.Distinct().Select(picture => (picture, pixelsPerUnit / picture.PixelsPerUnit));
    }

    // The area that the camera shows when the clouds open, and the one that it shows after moving closer.
    private static (Rect Far, Rect Near) FindViews(BaseIsland island)
    {
        var (bounds, screen) = (island.IslandSetup.IslandBounds, Application.Current.Screen.Size);
        // On the first visit, the camera shows the whole island.
        var isFirstVisit = island is Island { IslandCinematic.HasShownCinematic: false };
        var middle = !isFirstVisit && ExpansionUtilities.TryGetLargestUnlockedExpansionGroupCenter(island, out var centre)
            ? IsometricGridView.GridPointToLocalPosition(centre)
            : bounds.Centre;
        return (GetView(IslandCameraOperatorView.MinZoom), GetView(IslandCameraOperatorView.CenterZoom));

        // The camera doesn't show anything beyond the edges of the island.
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
                Road road => RoadTileAssetCollection.GetAsset(
                    road.RoadType, road.RoadTile, island.IsometricGrid.GetSurfaceType(road.Area.Index) is SurfaceType.Water).Picture,
                IBuilding building => AccessoryUtilities.GetPictureName(building.Properties, building.AccessoryIndexUsage.AccessoryIndex),
                _ => tile.Properties.ViewAssetName,
            };
            foreach (var picture in GetPictures(name, tile.IsFlipped))
                yield return picture;
        }
        foreach (var agent in island.RoadAgentManager.RoadAgents.Where(agent => IsSeen(agent.Position)))
        {
            var animations = RoadAgentsAssetCollection.GetAsset(agent.WalkerProperties);
            foreach (var picture in animations.GetAnimationDefinition(agent.CurrentBehaviourState).FirstPictures)
                yield return picture;
        }

        bool IsSeen(GridPoint place) => view.Grow(Margin).Contains(IsometricGridView.GridPointToLocalPosition(place));
    }

    // The picture and its shadow, if they exist.
    private static IEnumerable<Sprite> GetPictures(string name, bool isFlipped) =>
        from part in new[] { name, $"{name}-shadow" }
        where Resources.Pictures.Contains(part)
        let picture = Resources.Pictures[part]
        select isFlipped && picture.Mirrored != null ? picture.Mirrored : picture;
}
