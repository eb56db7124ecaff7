using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>HUD button that opens the starter pack. It shows how long the pack is offered, and is hidden if there is none.</summary>
public sealed class StarterPackHUDButton : HUDButton, IHUDPart
{
    private readonly HUDRegionHideRequest _hideRequest = new(HUDRegionHideRequestSource.StarterPack, HUDRegionType.StarterPackButton);
    private readonly HUDRegionUpdater _regionUpdater;
    private readonly DateTimeTimerView _timer;

    public StarterPackHUDButton(GameStage stage)
        : base("present", note: "starter_pack", tone: Tone.Gold)
    {
        (_regionUpdater, _timer) = (stage.HUDRegionUpdater, AddTimer());
        var manager = stage.Game.StarterPackManager;
        Button.Clicked += () => manager.ActiveStarterPack?.TryShowOffer();
        Listen(Show, on => manager.ActiveStarterPackChangedEvent += on, on => manager.ActiveStarterPackChangedEvent -= on);
        Show(manager.ActiveStarterPack);
    }

    public static HUDPlacement Place => new(HUDCorner.Offers, 200, HUDRegionType.StarterPackButton);

    private void Show(StarterPack? pack)
    {
        if (pack is not { CanBeShown: true })
        {
            _regionUpdater.RequestHide(_hideRequest, hideInstant: false);
            return;
        }
        _timer.StartTimer(pack.EndTime);
        _regionUpdater.RequestShow(_hideRequest, showInstant: false);
    }
}
