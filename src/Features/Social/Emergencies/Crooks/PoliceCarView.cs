using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>Plays a quiet siren while the police car is on the road.</summary>
public sealed class PoliceCarView : Component, IRoadAgentExtras<PoliceCar>
{
    private const float SirenVolume = 0.1f;

    public static void Add(RoadAgentView view, RoadAgent agent, OverlayManager overlayManager) => view.Object.Add(new PoliceCarView());

    protected override void OnCreated() => AudioManager.PlayLoopingClip(Clip.CatchingCrooksSiren, SirenVolume);

    protected override void OnDestroyed() => AudioManager.StopLoopingClip(Clip.CatchingCrooksSiren);
}
