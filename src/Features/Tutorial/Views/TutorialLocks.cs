using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>What a tutorial hides or disables while it is shown: parts of the HUD, input, and the buildings of the island.</summary>
internal sealed class TutorialLocks(GameStage stage)
{
    private HUDRegionHideRequest? _hideRequest;
    private InputDisableRequest? _disableRequest;

    public HUDRegionFlags HiddenRegions => _hideRequest?.HUDRegionFlags ?? HUDRegionFlags.None;

    public bool HidesBuildings { get; private set; }

    /// <summary>Shows and enables everything again.</summary>
    public void ReleaseAll() => Set(HUDRegionFlags.None, InputHandlerFlags.None, hidesBuildings: false);

    public void Set(HUDRegionFlags regions, InputHandlerFlags input, bool hidesBuildings)
    {
        if (HiddenRegions != regions)
        {
            var former = _hideRequest;
            _hideRequest = regions.IsEmpty ? null : new HUDRegionHideRequest(HUDRegionHideRequestSource.Tutorial, regions);
            if (_hideRequest != null)
                stage.HUDRegionUpdater.RequestHide(_hideRequest, hideInstant: true);
            if (former != null)
                stage.HUDRegionUpdater.RequestShow(former, showInstant: false);
        }
        if ((_disableRequest?.Flags ?? InputHandlerFlags.None) != input)
        {
            if (_disableRequest != null)
                stage.InputDisableRequestHandler.RequestEnableInput(_disableRequest);
            _disableRequest = input is InputHandlerFlags.None ? null : new InputDisableRequest(InputDisableRequestSource.Tutorial, input);
            if (_disableRequest != null)
                stage.InputDisableRequestHandler.RequestDisableInput(_disableRequest);
        }
        if (HidesBuildings != hidesBuildings)
            IsometricGridView.TilesHidden = HidesBuildings = hidesBuildings;
    }
}
