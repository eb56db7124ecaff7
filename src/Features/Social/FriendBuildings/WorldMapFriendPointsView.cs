using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>
/// Shows on the world map where friend points wait: a balloon over each of the player's own islands where visitors have left some, and over
/// those of a visited friend where the player can still collect some.
/// </summary>
public sealed class WorldMapFriendPointsView : Component, IGameView
{
    private readonly IslandsManager _islandsManager;
    private readonly WorldMap _worldMap;
    private readonly WorldMapView _map;
    private readonly FriendsModule _friends;
    private readonly FriendBuildingsManager _friendBuildings;
    private readonly IReadOnlyList<IslandSign> _signs;

    private WorldMapFriendPointsView(GameStage stage, WorldMapView map)
    {
        _map = map;
        _worldMap = stage.Game.WorldMap;
        _islandsManager = stage.Game.IslandsManager;
        _friendBuildings = stage.Game.FriendBuildingsManager;
        _signs = [.. map.Islands.Select(AddTo)];
        var visits = stage.Game.SocialFeaturesManager.VisitingModule;
        var friends = stage.Game.SocialFeaturesManager.FriendsModule;
        var islands = stage.IslandsManagerView;
        _friends = friends;
        Listen<Action<bool>>(_ => ShowFriendPoints(), on => map.VisibilityChangedEvent += on, on => map.VisibilityChangedEvent -= on);
        Listen(ShowFriendPoints, on => friends.StateChangedEvent += on, on => friends.StateChangedEvent -= on);
        Listen<Action<IslandsVisitingData>>(
            _ => OnVisitingStarted(), on => visits.VisitingStartedEvent += on, on => visits.VisitingStartedEvent -= on);
        Listen(ShowFriendPoints, on => islands.ReturnedFromVisitingEvent += on, on => islands.ReturnedFromVisitingEvent -= on);
        ShowFriendPoints();
    }

    public static int Order => 12;

    public static void Add(GameStage stage)
    {
        if (stage.WorldMapView is { } map)
            map.Object.Add(new WorldMapFriendPointsView(stage, map));
    }

    private static IslandSign AddTo(WorldMapIslandView island)
    {
        var balloon = Build.Picture(Resources.Pictures["ui-balloon"], 84, 84).With(Build.Icon("postcard", 50), 0.5f, 0.41f);
        var points = new VisitingIslandFriendPointView();
        island.Sign.With(balloon, 0.5f, 0, down: -38).With(points, 0.5f, 1, down: 24);
        return new IslandSign(island, balloon, points);
    }

    // On the map, the signs of the player's islands become those of the friend's.
    private void OnVisitingStarted()
    {
        foreach (var (island, _, _) in _signs)
            island.SetVisitingWorldMapIsland(_worldMap.GetIsland(island.IslandId)!);
        _map.UpdateVisuals();
        ShowFriendPoints();
    }

    private void ShowFriendPoints()
    {
        if (!_map.IsVisible)
            return;
        foreach (var (island, balloon, points) in _signs)
        {
            balloon.Object.IsActive = _islandsManager.IsVisiting ? HasFriendPointsLeft(island.IslandId) : HasGifts(island.IslandId);
            points.UpdateVisuals(
                _islandsManager.HasVisitingIsland(island.IslandId),
                _friendBuildings.GetCollectedFriendPointsOnIsland(island.IslandId),
                _friendBuildings.GetFriendPointsOnIsland(island.IslandId));
        }
    }

    private bool HasFriendPointsLeft(IslandId islandId) =>
        _islandsManager.GetVisitingIsland(islandId)?.IsometricGrid.GetGridObjects<VisitingFriendBuilding>()
            .Any(_friendBuildings.CanInteractWithBuilding) == true;

    private bool HasGifts(IslandId islandId) => _islandsManager.GetIsland(islandId)!.GridObjectCollection.Buildings.OfType<FriendBuilding>()
        .Any(building => _friends.GetUnredeemedGifts(FriendGiftType.FriendBuildingInteraction, building.UniqueIdentifier).Any());

    private sealed record IslandSign(WorldMapIslandView Island, Image Balloon, VisitingIslandFriendPointView Points);
}
