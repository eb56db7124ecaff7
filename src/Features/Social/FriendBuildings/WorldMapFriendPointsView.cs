using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>
/// Shows on the world map how many friend points can be collected on each island: those that visitors have left on the player's own, or
/// those on the islands of a visited friend.
/// </summary>
public sealed class WorldMapFriendPointsView : Component, IGameView
{
    private readonly IslandsManager _islandsManager;
    private readonly WorldMapView _map;
    private readonly FriendsModule _friends;
    private readonly FriendBuildingsManager _friendBuildings;
    private readonly IReadOnlyList<(WorldMapIslandView Island, IconLabel Label)> _labels;

    private WorldMapFriendPointsView(GameStage stage, WorldMapView map)
    {
        (_map, _islandsManager) = (map, stage.Game.IslandsManager);
        (_friends, _friendBuildings) = (stage.Game.Get<SocialFeaturesManager>().FriendsModule, stage.Game.Get<FriendBuildingsManager>());
        _labels = [.. map.Islands.Select(island => (island, AddLabel(island)))];
        Listen<Action<bool>>(_ => ShowFriendPoints(), on => map.VisibilityChangedEvent += on, on => map.VisibilityChangedEvent -= on);
        Listen(ShowFriendPoints, on => _friends.StateChangedEvent += on, on => _friends.StateChangedEvent -= on);
        ShowFriendPoints();
    }

    public static int Order => 12;

    public static void Add(GameStage stage)
    {
        if (stage.WorldMapView is { } map)
            map.Object.Add(new WorldMapFriendPointsView(stage, map));
    }

    private static IconLabel AddLabel(WorldMapIslandView island)
    {
        var label = Build.Chip("postcard");
        island.Sign.With(label, 0.5f, 1, down: 14);
        return label;
    }

    private void ShowFriendPoints()
    {
        if (!_map.IsVisible)
            return;
        foreach (var (island, label) in _labels)
        {
            var text = _islandsManager.IsVisiting ? DescribeVisited(island.IslandId) : DescribeOwn(island.IslandId);
            label.Object.IsActive = text != null;
            label.Words!.LocalizedString = text;
        }
    }

    private ILocalizedString? DescribeVisited(IslandId islandId) =>
        _islandsManager.GetVisitingIsland(islandId) is { } island && _friendBuildings.CountFriendPoints(island) is { Total: > 0 } points
            ? Localization.Format("{0}/{1}", Localization.Integer(points.Collected), Localization.Integer(points.Total))
            : null;

    private ILocalizedString? DescribeOwn(IslandId islandId)
    {
        var points = _islandsManager.GetIsland(islandId)!.GridObjectCollection.Buildings.OfType<FriendBuilding>()
            .Sum(building => _friends.GetUnredeemedGifts(FriendGiftType.FriendBuildingInteraction, building.UniqueIdentifier).Count() * building.OwnerReward);
        return points > 0 ? Localization.Integer(points) : null;
    }
}
