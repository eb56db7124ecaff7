using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Game.World;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>Tells on the map where friend points wait: those that guests have left at home, and those that a friend's islands still have.</summary>
public sealed class WorldMapFriendPointsView : Component, IGameView
{
    private IslandsManager _islandsManager = null!;
    private WorldMapView _map = null!;
    private FriendsModule _friends = null!;
    private FriendBuildingsManager _friendBuildings = null!;

    public static int Order => 12;

    public required IReadOnlyList<(WorldMapIslandView Island, Sign Sign)> Signs { get; init; }

    public static void Add(GameStage stage)
    {
        if (stage.WorldMapView is not { } map)
            return;
        var view = map.Object.Add(new WorldMapFriendPointsView { Signs = [.. map.Islands.Select(island => (island, AddSign(island)))] });
        (view._map, view._islandsManager) = (map, stage.Game.IslandsManager);
        (view._friends, view._friendBuildings) = (stage.Game.Get<SocialFeaturesManager>().FriendsModule, stage.Game.Get<FriendBuildingsManager>());
        map.VisibilityChangedEvent += view.OnMapVisibilityChanged;
        view._friends.StateChangedEvent += view.ShowFriendPoints;
        view.ShowFriendPoints();
    }

    protected override void OnDestroyed()
    {
        _map.VisibilityChangedEvent -= OnMapVisibilityChanged;
        _friends.StateChangedEvent -= ShowFriendPoints;
    }

    private static Sign AddSign(WorldMapIslandView island)
    {
        var sign = Build.Chip("postcard");
        island.Sign.Button.With(sign, 0.5f, 1, down: 14);
        return sign;
    }

    private void OnMapVisibilityChanged(bool isVisible) => ShowFriendPoints();

    private void ShowFriendPoints()
    {
        if (!_map.IsVisible)
            return;
        foreach (var (island, sign) in Signs)
        {
            var text = _islandsManager.IsVisiting ? DescribeVisited(island.IslandId) : DescribeOwn(island.IslandId);
            sign.Object.IsActive = text != null;
            sign.Words!.LocalizedString = text;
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
