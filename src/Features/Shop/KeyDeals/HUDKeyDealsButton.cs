using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Shop;

/// <summary>HUD button that opens the key deals.</summary>
public sealed class HUDKeyDealsButton : HUDButton, IHUDPart
{
    public HUDKeyDealsButton(GameStage stage)
        : base("goldenKey", caption: "hud_key_deals") =>
        Button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(new KeyDealsPopupRequest());

    public static HUDPlacement Place => new(HUDCorner.SideJobs, 80, HUDRegionType.KeyDealsButton);
}
