using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>
/// HUD button that opens the shop. A badge counts the buildings that the player hasn't seen there, and a chest appears while the free chest
/// can be opened.
/// </summary>
public sealed class HUDShopButton : HUDButton, IHUDPart
{
    public HUDShopButton(GameStage stage)
        : base("shop", caption: "hud_shop", tone: Tone.Green, size: 124)
    {
        Button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(new ShopPopupRequest());
        _ = new ShopNewBuildingsCountBadge(stage.Game.BuildingsManager, BuildingType.All, Badge);
        var chests = stage.Game.TreasureChestManager;
        Button.With(ChestBadge, 0.15f, 0.16f);
        Listen<Action<TreasureChestType>>(_ => RefreshChest(), on => chests.ChestOpenableChangedEvent += on, on => chests.ChestOpenableChangedEvent -= on);
        RefreshChest();
        var target = CurrencyAnimationTarget.Create(Button, Button);
        stage.HUD.FlyingPictureTargets.CurrencyFallbackTarget = target;
        stage.HUD.FlyingPictureTargets.BuildingTargets[BuildingSource.Shop] = target;

        void RefreshChest() => ChestBadge.Object.IsActive = chests.HasOpenableWoodenChest;
    }

    public Image ChestBadge { get; } = Build.Icon("woodenChest", 62);

    public static HUDPlacement Place => new(HUDCorner.Building, 0, HUDRegionType.ShopButton);
}
