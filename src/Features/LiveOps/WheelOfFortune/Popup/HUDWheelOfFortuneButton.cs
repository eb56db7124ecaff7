using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>HUD button that opens the fortune wheel. A badge shows that the player can spin it.</summary>
public sealed class HUDWheelOfFortuneButton : HUDButton, IHUDPart
{
    public HUDWheelOfFortuneButton(GameStage stage)
        : base("wheel", caption: "hud_wheel")
    {
        var wheel = stage.Game.WheelOfFortune;
        Badge.Text.LocalizedString = Localization.Literal("!");
        Button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(new WheelOfFortunePopupRequest());
        Listen(Refresh, on => wheel.CanPlayChangedEvent += on, on => wheel.CanPlayChangedEvent -= on);
        Refresh();
        stage.HUD.FlyingPictureTargets.CurrencyTargets[CurrencyType.Token] = CurrencyAnimationTarget.Create(Button, Button);

        void Refresh() => Badge.Object.IsActive = wheel.CanPlay;
    }

    public static HUDPlacement Place => new(HUDCorner.SideJobs, 90, HUDRegionType.WheelOfFortuneButton);
}
