using Harborside.Game.Buildings;

namespace Harborside.Game.CityLife;

/// <summary>Suggests the upgrade of a residential building that has none. The balloon disappears when that building is demolished.</summary>
public sealed class UpgradeWalkerBalloon(WalkerBalloonData data, WalkerType walkerType, WalkerBalloonDependencies dependencies)
    : MessageWalkerBalloon(data, walkerType, dependencies)
{
    private readonly IResidentialBuilding? _building = dependencies.Island.GridObjectCollection.FindBuilding<IResidentialBuilding>(
        home => home is { State: BuildingState.Normal, CurrentLevel: 0, IsUpgrading: false });

    public override bool IsAvailable => base.IsAvailable && _building != null;

    public override void OnCarried() => _building!.StateChangedEvent += OnStateChanged;

    protected override void OnExpired() => _building!.StateChangedEvent -= OnStateChanged;

    protected override void OnCollected() => Dependencies.PopupManager.RequestSinglePopup(
        CreateMessage("upgrade_walker_balloon", "feedback_upgrade_home", ShowHome)
            .SetIcon(_building!));

    private void ShowHome()
    {
        Dependencies.Island.CameraOperator.ScrollTo(_building!);
        _building!.OnPressed();
    }

    private void OnStateChanged(BuildingState state)
    {
        if (state is BuildingState.Demolishing or BuildingState.Destroyed)
            Expire();
    }
}
