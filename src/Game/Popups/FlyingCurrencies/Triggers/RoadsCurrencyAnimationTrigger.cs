using Harborside.Game.Buildings;

namespace Harborside.Game.Popups;

public sealed class RoadsCurrencyAnimationTrigger : CurrencyAnimatorTrigger
{
    private readonly RoadsManager _roads;

    public RoadsCurrencyAnimationTrigger(RoadsManager roads)
    {
        _roads = roads;
        roads.RoadunlockedEvent += OnRoadUnlocked;
    }

    public override void Release() => _roads.RoadunlockedEvent -= OnRoadUnlocked;

    private void OnRoadUnlocked(RoadType roadType) => Show(new FlyingRoadData(roadType));
}
