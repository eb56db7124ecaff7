using Harborside.Game.Popups;

namespace Harborside.Game.Buildings;

/// <summary>Lets the player place or move a building. The popup starts and ends the builder; only its own buttons close it.</summary>
public sealed class BuildConfirmPopupRequest(
    BuildingBuilder buildingBuilder, BuildingBuilderRequest buildingBuilderRequest, bool moveCameraToTarget)
    : PopupRequest(PopupDismissableType.None, showModalBackground: false, hiddenHudRegions: HiddenHUDRegions)
{
    private static readonly HUDRegionFlags HiddenHUDRegions = ~new HUDRegionFlags(
        HUDRegionType.Level, HUDRegionType.CurrencyBars, HUDRegionType.PopulationBars, HUDRegionType.SettingsButtonFoldout,
        HUDRegionType.MagnifyingGlassButton);

    public BuildingBuilder BuildingBuilder => buildingBuilder;

    public BuildingBuilderRequest BuildingBuilderRequest => buildingBuilderRequest;

    public bool MoveCameraToTarget => moveCameraToTarget;
}
