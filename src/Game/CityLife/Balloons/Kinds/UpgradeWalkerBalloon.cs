using Harborside.Game.Buildings;

namespace Harborside.Game.CityLife;

/// <summary>A home that was never upgraded. The balloon goes when the home does.</summary>
public sealed class UpgradeWalkerBalloon(WalkerBalloonData data, WalkerType walkerType, WalkerBalloonDependencies dependencies)
    : MessageWalkerBalloon(data, walkerType, dependencies)
{
    private readonly IResidentialBuilding? _home = dependencies.Island.GridObjectCollection.FindBuilding<IResidentialBuilding>(
        home => home is { State: BuildingState.Normal, CurrentLevel: 0, IsUpgrading: false });

    public override bool IsAvailable => base.IsAvailable && _home != null;

    protected override void OnCarried() => _home!.StateChangedEvent += OnStateChanged;

    protected override void OnExpired() => _home!.StateChangedEvent -= OnStateChanged;

    protected override void OnCollected() => Dependencies.PopupManager.RequestSinglePopup(
        CreateMessage("upgrade_walker_balloon", "feedback_upgrade_home", ShowHome)
            .SetIcon(_home!.Properties, new BuildingBuildingImageData(_home)));

    private void ShowHome()
    {
        Dependencies.Island.CameraOperator.ScrollTo(_home!.Area.Center);
        _home.OnPressed();
    }

    private void OnStateChanged(BuildingState state)
    {
        if (state is BuildingState.Demolishing or BuildingState.Destroyed)
            Expire();
    }
}
