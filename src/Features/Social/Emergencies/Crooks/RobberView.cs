using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>What thieves have beyond other people: the stolen hand shines through every house, and a finger is enough to stop them.</summary>
public sealed class RobberView : Component, IRoadAgentExtras<Robber>, IPointerDown
{
    // Fingers are wider than thieves.
    private const float Grip = 14;

    private readonly RoadAgentView _view;
    private readonly Robber _robber;

    private RobberView(RoadAgentView view, Robber robber)
    {
        (_view, _robber) = (view, robber);
        Listen(OnCaught, on => robber.CaughtEvent += on, on => robber.CaughtEvent -= on);
    }

    public static void Add(RoadAgentView view, RoadAgent agent, OverlayManager overlayManager)
    {
        view.Grip = Grip;
        view.Collider.Renderer = view.Object.Add(new SpriteRenderer
        {
            Sprite = Resources.Pictures["effect-glow"],
            Colour = Colour.Hex(0xFFD65A, 0.5f),
            SortingLayer = SortingLayer.BuildingPreview,
        });
        view.Object.Add(new RobberView(view, (Robber)agent));
    }

    // He is gone before a click would be over.
    void IPointerDown.OnPointerDown(Pointer pointer) => _robber.OnClicked();

    private void OnCaught(Robber robber)
    {
        var place = robber.Position;
        BuildingParticles.PlayOnce(TownEffects.CrookCaught, _view.Object.Parent!, new GridPoint(place.U + 0.5f, place.V + 0.5f), GridSize.One);
        AudioManager.PlayClip(Clip.CrookGrunt, 0.75f);
    }
}
