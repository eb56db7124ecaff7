using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Shop;

/// <summary>Leads to the buildings for keys.</summary>
public sealed class HUDKeyDealsButton : HUDButton, IHUDPart
{
    private HUDKeyDealsButton(GameStage stage)
        : base("goldenKey")
    {
        Badge.Object.IsActive = false;
        Button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(new KeyDealsPopupRequest());
    }

    public static HUDPlace Place => new(HUDCorner.SideJobs, 80, HUDRegionType.KeyDealsButton);

    public static Component Create(GameStage stage) => new HUDKeyDealsButton(stage).Captioned("hud_key_deals");
}
