using Harborside.Game.Buildings;
using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>Opens the warehouse of the main islands.</summary>
public sealed class HUDWarehouseButton : BaseHUDWarehouseButton<BuildingProperties>, IHUDPart
{
    private bool _isFirstTime;

    public HUDWarehouseButton(GameStage stage)
        : base(stage.Game.BuildingWarehouseManager, "warehouse", "hud_warehouse")
    {
        Button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(new BuildingWarehousePopupRequest());
        stage.HUD.FlyingPictureTargets.BuildingTargets[BuildingSource.Warehouse] = Target;
    }

    public static HUDPlacement Place => new(HUDCorner.SideJobs, 100, HUDRegionType.WarehouseButton);

    /// <summary>Marks the button as new, until the player has seen what the warehouse is for.</summary>
    public void SetFirstTimeBadgeShown(bool isShown)
    {
        _isFirstTime = isShown;
        ShowBadge();
    }

    protected override void ShowBadge()
    {
        if (_isFirstTime)
            Badge.SetNews(true);
        else
            base.ShowBadge();
    }
}
