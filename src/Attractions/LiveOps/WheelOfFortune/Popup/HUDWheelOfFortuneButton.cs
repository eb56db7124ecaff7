using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Leads to the fortune wheel, and says when it can be turned.</summary>
public sealed class HUDWheelOfFortuneButton : HUDButton, IHUDPart
{
    private readonly WheelOfFortune _wheel;

    public HUDWheelOfFortuneButton(GameStage stage)
        : base("wheel", caption: "hud_wheel")
    {
        _wheel = stage.Game.Get<WheelOfFortune>();
        Badge.Text.LocalizedString = Localization.Literal("!");
        Button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(new WheelOfFortunePopupRequest());
        Refresh();
    }

    public static HUDPlace Place => new(HUDCorner.SideJobs, 90, HUDRegionType.WheelOfFortuneButton);

    protected override void OnCreated() => _wheel.CanPlayChangedEvent += Refresh;

    protected override void OnDestroyed() => _wheel.CanPlayChangedEvent -= Refresh;

    private void Refresh() => Badge.Object.IsActive = _wheel.CanPlay;
}
