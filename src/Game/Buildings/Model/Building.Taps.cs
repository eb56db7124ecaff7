using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>What a building does when the player clicks it.</summary>
public abstract partial class Building
{
    /// <summary>Opens a finished construction, or the popup that fits the state of the building.</summary>
    public override void OnPressed()
    {
        switch (State)
        {
            case BuildingState.WaitingForConstructionFinish:
                FinishConstruction(isNewBuilding: true);
                break;
            case BuildingState.Constructing or BuildingState.Normal when CraneWork != null:
                Dependencies.PopupManager.RequestSinglePopup(OfferCraneSpeedup());
                break;
            case BuildingState.Normal:
                Dependencies.PopupManager.RequestSinglePopup(new UpgradeBuildingPopupRequest(this));
                break;
            case BuildingState.Demolishing:
                Dependencies.PopupManager.RequestSinglePopup(OfferSpeedup(
                    _demolishProcess!, "building_demolish", "demolishing", Resources.Pictures["icon-bin"], "stop", "bin", CancelDemolish));
                break;
            default:
                Log.Error($"A building in state {State} was pressed. This building might be broken.");
                break;
        }
    }

    public override void OnLongPressed()
    {
        if (State is not BuildingState.Normal || IsUpgrading || !BuildingProperties.Movable || Island == null)
            return;
        Dependencies.PopupManager.RequestSinglePopup(new BuildConfirmPopupRequest(
            Island.BuildingBuilder, new MoveBuildingBuilderRequest(this), moveCameraToTarget: false));
    }

    private SpeedupPopupRequest OfferCraneSpeedup() => State is BuildingState.Constructing
        ? OfferSpeedup(CraneWork!, "building_construction", "constructing_verb", Dependencies.CraneManager.CranePicture, "wait", "clock")
        : OfferSpeedup(CraneWork!, "building_upgrade", "upgrading_verb", Resources.Pictures["icon-up"], "wait", "clock");

    private SpeedupPopupRequest OfferSpeedup(
        IUpspeedableProcess process, string screenName, string subtitleKey, Sprite icon, string cancelKey, string cancelIcon,
        Action? onCancel = null) =>
        new SpeedupPopupRequest(process, screenName)
            .SetTexts(BuildingProperties.LocalizedName, Localization.Key(subtitleKey))
            .SetCancelButton(Localization.Key(cancelKey), upperText: null, onCancel, Resources.Pictures[$"icon-{cancelIcon}"])
            .SetIcon(BuildingProperties, new BuildingBuildingImageData(this), icon);
}
