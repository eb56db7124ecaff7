using Harborside.Game.Buildings;

namespace Harborside.Game.CityLife;

/// <summary>A home that was never upgraded, while there are smiles for more people. The balloon goes when it grows, or goes itself.</summary>
public sealed class UpgradeWalkerBalloon(WalkerBalloonData data, WalkerType walkerType, WalkerBalloonDependencies dependencies)
    : MessageWalkerBalloon(data, walkerType, dependencies)
{
    private const string TextKey = "feedback_upgrade_home";

    private readonly IResidentialBuilding? _home = dependencies.Island.GridObjectCollection.FindBuilding<IResidentialBuilding>(
        home => home is { State: BuildingState.Normal, CurrentLevel: 0, IsUpgrading: false });

    public override bool IsAvailable => base.IsAvailable && _home != null
        && Dependencies.Island.IslandState is var state && state.Housing < state.TotalHappiness;

    protected override void OnCarried()
    {
        _home!.StateChangedEvent += OnStateChanged;
        _home.UpgradeStartedEvent += OnUpgradeStarted;
        _home.UpgradeFinishedEvent += OnUpgradeFinished;
    }

    protected override void OnExpired()
    {
        _home!.StateChangedEvent -= OnStateChanged;
        _home.UpgradeStartedEvent -= OnUpgradeStarted;
        _home.UpgradeFinishedEvent -= OnUpgradeFinished;
    }

    protected override void OnCollected() => Dependencies.PopupManager.RequestSinglePopup(
        CreateMessage("upgrade_walker_balloon", TextKey, ShowHome)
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

    private void OnUpgradeStarted(IBuilding home) => Expire();

    // For gold it has never started.
    private void OnUpgradeFinished(bool instant) => Expire();
}
