using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>Counter of the friend points that the visitor has collected on this island. Collected ones fly to it.</summary>
public sealed class VisitingCollectedView : Component
{
    private readonly GameStage _stage;
    private readonly IconLabel _counter = HoverTooltip.On(Build.Counter("postcard", width: 170, getsMore: false), "visit_postcards");

    public VisitingCollectedView(GameStage stage)
    {
        _stage = stage;
        Target = CurrencyAnimationTarget.Create(_counter, _counter.Picture!);
        Target.FlyingCurrencyFinishedPlayingEvent += _ => UpdateVisuals(stage.Game.IslandsManager.CurrentIsland as VisitingIsland);
        UpdateVisuals(stage.Game.IslandsManager.CurrentIsland as VisitingIsland);
        _counter.Object.Add(this);
    }

    public CurrencyAnimationTarget Target { get; }

    /// <param name="island">The visited island, or null on the world map, where the counter is hidden.</param>
    public void UpdateVisuals(VisitingIsland? island)
    {
        _counter.Object.IsActive = island != null;
        if (island == null)
            return;
        var points = _stage.Game.FriendBuildingsManager;
        UpdateVisuals(points.GetCollectedFriendPointsOnIsland(island.IslandId), points.GetFriendPointsOnIsland(island.IslandId));
    }

    public void UpdateVisuals(long currentPoints, long maxPoints) => _counter.Words!.LocalizedString =
        Localization.Format("{0}/{1}", Localization.Integer(currentPoints), Localization.Integer(maxPoints));
}
