using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Tutorial;

/// <summary>Hides the parts of the HUD that aren't useful for a new player yet.</summary>
public sealed class IntroducedHUDPartsView : Component, IGameView
{
    private readonly IntroducedHUDParts _introducedParts;
    private readonly HUDRegionUpdater _regions;
    private HUDRegionHideRequest _hidden = new(HUDRegionHideRequestSource.Tutorial, HUDRegionFlags.None);

    private IntroducedHUDPartsView(GameStage stage)
    {
        (_introducedParts, _regions) = (stage.Game.Get<IntroducedHUDParts>(), stage.HUDRegionUpdater);
        Listen(Show, on => _introducedParts.ChangedEvent += on, on => _introducedParts.ChangedEvent -= on);
        Show();
    }

    public static int Order => 90;

    public static void Add(GameStage stage)
    {
        // The stage can be created without islands.
        if (stage.WorldMapView != null)
            stage.World.Add(new IntroducedHUDPartsView(stage));
    }

    private void Show()
    {
        var former = _hidden;
        _hidden = new HUDRegionHideRequest(HUDRegionHideRequestSource.Tutorial, _introducedParts.HiddenParts);
        _regions.RequestHide(_hidden, hideInstant: true);
        _regions.RequestShow(former, showInstant: false);
    }
}
