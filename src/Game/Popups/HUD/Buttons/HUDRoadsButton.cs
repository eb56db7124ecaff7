using Harborside.Game.Buildings;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>Lets the player draw roads. Its badge tells of new kinds, as soon as they have flown here.</summary>
public sealed class HUDRoadsButton : Component
{
    private RoadsManager? _roadsManager;

    public required QVBButton Button { get; init; }

    public required BadgeView Badge { get; init; }

    public required CurrencyAnimationTarget CurrencyAnimationTarget { get; init; }

    public static HUDRoadsButton Create()
    {
        var (button, badge) = (Build.Round("road"), Build.Badge());
        return button.With(badge, 0.87f, 0.12f).Object.Add(new HUDRoadsButton
        {
            Button = button,
            Badge = badge,
            CurrencyAnimationTarget = CurrencyAnimationTarget.Create(button, button),
        });
    }

    public void Initialize(IslandsManager islandsManager, RoadsManager roadsManager)
    {
        _roadsManager = roadsManager;
        Button.Clicked += () => (islandsManager.CurrentIsland as IRoadBuilderIsland)?.RoadBuilder.StartProcess(RoadType.Road);
        CurrencyAnimationTarget.FlyingCurrencyFinishedPlayingEvent += _ => UpdateBadge();
        roadsManager.NewRoadTypesChangedEvent += OnNewRoadTypesChanged;
        UpdateBadge();
    }

    protected override void OnDestroyed()
    {
        if (_roadsManager != null)
            _roadsManager.NewRoadTypesChangedEvent -= OnNewRoadTypesChanged;
    }

    private void OnNewRoadTypesChanged()
    {
        if (!_roadsManager!.HasNewRoads)
            UpdateBadge();
    }

    private void UpdateBadge() => Badge.Object.IsActive = _roadsManager!.HasNewRoads;
}
