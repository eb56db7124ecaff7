using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>
/// Adds to a thief a glow that is visible through buildings, and catches the thief when the player presses the mouse button.
/// </summary>
public sealed class RobberView : Component, IRoadAgentExtras<Robber>, IPointerDown
{
    // Enlarges the clickable area, because thieves are small and fast.
    private const float ClickMargin = 14;

    private readonly RoadAgentView _view;
    private readonly Robber _robber;

    private RobberView(RoadAgentView view, Robber robber)
    {
        (_view, _robber) = (view, robber);
        Listen(OnRemoved, on => robber.RemovedEvent += on, on => robber.RemovedEvent -= on);
    }

    public static void Add(RoadAgentView view, RoadAgent agent, OverlayManager overlayManager)
    {
        view.ClickMargin = ClickMargin;
        view.Collider.Renderer = view.Object.Add(new SpriteRenderer
        {
            Sprite = Resources.Pictures["effect-glow"],
            Colour = Colour.Hex(0xFFD65A, 0.5f),
            SortingLayer = SortingLayer.BuildingPreview,
        });
        view.Object.Add(new RobberView(view, (Robber)agent));
    }

    // On press rather than on click, because the thief would have run on before the release.
    void IPointerDown.OnPointerDown(Pointer pointer) => _robber.OnClicked();

    private void OnRemoved(RoadAgent robber)
    {
        if (!robber.ShouldPlayRemoveAnimation)
            return;
        var place = robber.Position;
        BuildingParticles.PlayOnce(TownEffects.CrookCaught, _view.Object.Parent!, place + GridSize.One.Half, GridSize.One);
        AudioManager.PlayClip(Clip.CrookGrunt, volumeScale: 0.75f);
    }
}
