using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>HUD button that opens the building packs on sale. It is visible while there are some.</summary>
public sealed class BuildingPackSaleHUDButton : HUDButton, IHUDPart
{
    private readonly HUDRegionHideRequest _hideRequest = new(HUDRegionHideRequestSource.BuildingPackSale, HUDRegionType.BuildingPackSaleEventButton);
    private readonly BuildingPackManager _manager;
    private readonly HUDRegionUpdater _regionUpdater;
    private readonly DateTimeTimerView _timer;

    public BuildingPackSaleHUDButton(GameStage stage)
        : base("mailShip", note: "shop_packs", tone: Tone.Purple)
    {
        _manager = stage.Game.BuildingPackManager;
        _regionUpdater = stage.HUDRegionUpdater;
        _timer = AddTimer();
        Button.Clicked += () => _manager.TryShowSaleBuildingPacksPopup();
        Listen(ShowSale, on => _manager.AvailableBuildingPacksChangedEvent += on, on => _manager.AvailableBuildingPacksChangedEvent -= on);
        ShowSale();
    }

    public static HUDPlacement Place => new(HUDCorner.Offers, 190, HUDRegionType.BuildingPackSaleEventButton);

    private void ShowSale()
    {
        if (_manager.FirstSale is not { Assets: { } assets } sale)
        {
            _timer.StopTimer();
            _regionUpdater.RequestHide(_hideRequest, hideInstant: false);
            return;
        }
        ((Image)Button.Icons[0]).Sprite = assets.HUDButton;
        _timer.StartTimer(sale.EndDateTime);
        _regionUpdater.RequestShow(_hideRequest, showInstant: false);
    }
}
