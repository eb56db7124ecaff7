using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>Counter of the friend points that the visitor has collected on this island. New ones count when they have flown to it.</summary>
public sealed class VisitingCollectedView : Component
{
    private readonly GameStage _stage;
    private readonly IconLabel _counter = HoverTooltip.On(Build.Counter("postcard", width: 170, getsMore: false), "visit_postcards");
    private readonly NumberTweener _numberTweener;
    private decimal _currentValue;
    private decimal _endValue;
    private long _maxPoints;

    public VisitingCollectedView(GameStage stage)
    {
        _stage = stage;
        _numberTweener = _counter.Object.Add(new NumberTweener());
        Target = CurrencyAnimationTarget.Create(_counter, _counter.Picture!);
        Target.FlyingCurrencyFinishedPlayingEvent += OnArrived;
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
        _endValue = points.GetCollectedFriendPointsOnIsland(island.IslandId);
        _maxPoints = points.GetFriendPointsOnIsland(island.IslandId);
        Show(_endValue);
    }

    public void UpdateVisuals(long currentPoints, long maxPoints) => _counter.Words!.LocalizedString =
        Localization.Format("{0}/{1}", Localization.Integer(currentPoints), Localization.Integer(maxPoints));

    // The reward of an emergency also flies here, but doesn't come from a building of the island.
    private void OnArrived(FlyingObjectData arrived)
    {
        if (arrived.EarnSource is not VisitingFriendBuilding)
            return;
        _endValue += arrived.Value;
        _numberTweener.StartTweening(_currentValue, _endValue, Show);
    }

    private void Show(decimal value)
    {
        _currentValue = value;
        UpdateVisuals((long)value, _maxPoints);
    }
}
