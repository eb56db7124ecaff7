using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Tutorial;

/// <summary>Keeps those parts of the HUD away that a newcomer has no use for yet.</summary>
public sealed class IntroducedHUDPartsView : Component, IGameView
{
    private readonly IntroducedHUDParts _tools;
    private readonly HUDRegionUpdater _regions;
    private HUDRegionHideRequest _hidden = new(HUDRegionHideRequestSource.Tutorial, HUDRegionFlags.None);

    private IntroducedHUDPartsView(GameStage stage)
    {
        (_tools, _regions) = (stage.Game.Get<IntroducedHUDParts>(), stage.HUDRegionUpdater);
        Listen(Show, on => _tools.ChangedEvent += on, on => _tools.ChangedEvent -= on);
        Show();
    }

    public static int Order => 90;

    public static void Add(GameStage stage)
    {
        // Without a town there is nothing to learn.
        if (stage.WorldMapView != null)
            stage.World.Add(new IntroducedHUDPartsView(stage));
    }

    private void Show()
    {
        var former = _hidden;
        _hidden = new HUDRegionHideRequest(HUDRegionHideRequestSource.Tutorial, _tools.Unknown);
        _regions.RequestHide(_hidden, hideInstant: true);
        _regions.RequestShow(former, showInstant: false);
    }
}
