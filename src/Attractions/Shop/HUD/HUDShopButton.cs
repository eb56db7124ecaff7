using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Its badge counts the buildings in the shop that the player hasn't seen yet.</summary>
public sealed class HUDShopButton : HUDButton, IHUDPart
{
    public HUDShopButton(GameStage stage)
        : base("shop", caption: "hud_shop", tone: Tone.Green, size: 124)
    {
        Button.Clicked += () =>
        {
            stage.Game.PopupManager.RequestSinglePopup(new ShopPopupRequest(Tab));
            Tab = null;
        };
        _ = new ShopNewBuildingsCountBadge(stage.Game.BuildingsManager, BuildingType.All, Badge);
        var target = CurrencyAnimationTarget.Create(Button, Button);
        stage.HUD.Gains.CurrencyFallbackTarget = target;
        stage.HUD.Gains.BuildingTargets[BuildingSource.Shop] = target;
    }

    /// <summary>Where the shop opens next time, if it matters; else where the player left it.</summary>
    public ShopMenuTabs? Tab { get; set; }

    public static HUDPlace Place => new(HUDCorner.Building, 0, HUDRegionType.ShopButton);
}
